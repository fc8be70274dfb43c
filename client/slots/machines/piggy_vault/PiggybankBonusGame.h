// Piggy Vault's fifteen reels that hold their pigs. Adjacent pigs merge into larger ones; at the end each pig bursts and shows its prize.
#pragma once

#include "PigBlock.h"
#include "PiggybankEffects.h"
#include "PiggybankModel.h"
#include "client/slots/games/HoldGame.h"

namespace NS_PIGGYBANK {
// A cell of the board.
class PiggybankBonusCell : public ReelSymbol {
public:
	void Refresh(MachineModel::CellView view) override;

	// Covers every symbol but a pig.
	Ref<Node> symbol_mask;
};

// The game with its board, from the first pigs to the payout.
class PiggybankBonusGame : public HoldGame {
public:
	using AlgoRes = PigBlock;
	static std::vector<AlgoRes> BonusSynthesizerHandler(const Cells &board) { return PigBlock::Merge(board); }

	void OnCreate() override;
	void OnRunpigOver() { Destroy(runningPig); }

	// The parent of the pigs on the board.
	Ref<Node> pigs;
	// The parent of the pig that runs by after the payout.
	Ref<Node> runpig;
	// The pig in the corner, which is gone while that one runs.
	Ref<Node> guard;
	// Flies from a prize to the sum.
	Ref<Node> trail;
	// Above the board: the spins that are left.
	Ref<Node> spinsPanel;
	// Takes the place of `spinsPanel` when the coins are summed up.
	Ref<Node> sumPanel;

private:
	struct StandingPig {
		PigBlock block;
		Ref<PiggybankNewPig> pig;
	};

	bool HasRefilledSpins() const override { return false; }
	bool IsHeld(int cell) const override { return CodeOf(cell) == PiggybankModel::SYMBOL_BONUS; }
	MachineModel::CellView RollingView(int cell) override;
	void OnCatch(int cell) override;
	Routine ShowAfterStop() override;
	Routine ShowFirstPigs();
	Routine MergePigs();
	// Bursts one pig after the other, and adds up their prizes.
	Routine DoBonusExplode();
	Routine PlayPayout(PiggybankModel::WinLine line);
	// Shows the prize of a pig: on a bar, or on a reel that stops on it.
	Routine ShowPrize(PigBlock block, Text multiple);
	Vec3 MiddleOf(const PigBlock &block) const;
	// Places a template in the middle of the block. Null when there is none of that name.
	Ref<Node> LoadAt(const PigBlock &block, const char *bundle, const Text &name);
	void ShowEffect(const PigBlock &block, const char *name);
	Ref<PiggybankNewPig> AddPig(const PigBlock &block);

	std::vector<StandingPig> standingPigs;
	// The pig that runs by at the end, until it has left the screen.
	Ref<Node> runningPig;
};
}

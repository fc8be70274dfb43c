// Fifteen reels that keep their pigs. Those that stand together merge into ever larger ones; in the end each bursts, and
// shows what was in it.
#pragma once

#include "HoldGame.h"
#include "PiggybankEffects.h"
#include "PiggybankModel.h"

namespace NS_PIGGYBANK {
class PiggybankBonusCell : public ReelSymbol {
public:
	void Refresh(MachineModel::View view) override;

	// Lies over what is no pig.
	Ref<Node> symbol_mask;
};

class PiggybankBonusGame : public HoldGame {
public:
	// Pigs that are one: the upper left cell, and how many they are.
	struct AlgoRes {
		int reel, row, matrix_width, matrix_height;
		bool operator==(const AlgoRes &) const = default;
		int Size() const { return matrix_width * matrix_height; }
		bool Has(int column, int line) const { return column >= reel && column < reel + matrix_width && line >= row && line < row + matrix_height; }
	};
	// The largest block at least two high, of equals the taller, then the one further left; and so on. The others stay single.
	static std::vector<AlgoRes> BonusSynthesizerHandler(const Cells &board);

	void OnCreate() override;
	void OnRunpigOver(Args) { hasRun = true; }

	// What the pigs stand on, and where one runs when all are paid.
	Ref<Node> pigs, runpig;
	// What a prize sends to the sum.
	Ref<Node> trail;
	// How many spins are left, then the sum.
	Ref<Node> Remain, Score;

private:
	struct Standing {
		AlgoRes block;
		Ref<PiggybankNewPig> pig;
	};

	bool IsReset() const override { return false; }
	bool IsHeld(int reel) const override { return Model().GetResultSymbol(Column(reel), Row(reel)).code == PiggybankModel::SYMBOL_BONUS; }
	MachineModel::View Passing(int reel) override;
	void OnCatch(int reel) override;
	Routine ShowAfterStop() override;
	Routine Open();
	Routine Merge();
	Routine DoBonusExplode();
	Routine Pay(PiggybankModel::WinLine line);

	Vec3 Place(const AlgoRes &block) const;
	// In the middle of the block; none when there is nothing of that size.
	Ref<Node> Put(const char *bundle, const Text &name, const AlgoRes &block);
	void PutEffect(const char *name, const AlgoRes &block);
	Ref<PiggybankNewPig> Add(const AlgoRes &block);

	std::vector<Standing> standing;
	int64_t paid = 0;
	bool hasRun = false;
};
}

// Fifteen reels that keep their pigs. Those that stand together merge into ever larger ones; in the end each bursts, and
// shows what was in it.
#pragma once

#include "HoldGame.h"
#include "PiggybankRewardView.h"
#include "SlotsGameTypes.h"

namespace NS_PIGGYBANK {
class PiggybankBonusCell : public ReelSymbol {};

// A pig that stands on the board, as large as its template says: there is one for each size.
class PiggybankNewPig : public Component {
public:
	void Play(const char *state);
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

	// What the pigs stand on, and what comes out of one.
	Ref<Node> pigs, poppig;
	Ref<PiggybankRewardView> reward;
	// Runs through when all is paid.
	Ref<Node> runpig;
	// How many spins are left, then the sum.
	Ref<Node> Remain, Score;

private:
	struct Standing {
		AlgoRes block;
		Ref<PiggybankNewPig> pig;
	};

	bool IsReset() const override { return false; }
	bool IsHeld(int reel) const override { return Model().GetResultSymbol(Column(reel), Row(reel)).code == PiggybankModel::BONUS; }
	MachineModel::View Passing(int reel) override;
	void OnCatch(int reel) override;
	Routine ShowAfterStop() override;
	Routine Open();
	Routine Merge();
	Routine DoBonusExplode();
	Routine Pay(PiggybankModel::WinLine line);

	Vec3 Place(const AlgoRes &block) const;
	Ref<PiggybankNewPig> Add(const AlgoRes &block);

	std::vector<Standing> standing;
	int64_t paid = 0;
};
}

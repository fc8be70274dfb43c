// Fifteen reels that hold their scatters. A new green one collects the numbers of all red ones, a golden one those of all that
// lie there; a cell may also bring another spin. In the end all numbers are added up.
#pragma once

#include "HoldGame.h"
#include "SlotsGameTypes.h"

namespace NS_SLOTS {
class ViroBonusGame : public HoldGame {
public:
	void OnCreate() override;

	// Above the reels: how many spins are left, then the sum.
	Ref<Node> Remain, labelNode;
	// What flies from one to the other.
	Ref<Node> trail;

private:
	int CodeOf(int reel) const { return Model().GetResultSymbol(Column(reel), Row(reel)).code; }
	bool IsNew(int reel) const;
	bool IsHeld(int reel) const override;
	bool IsReset() const override;
	MachineModel::View Landed(int reel) override;
	void OnCatch(int reel) override;
	Routine ShowAfterStop() override;
	Routine DoScatterNumberAdd(int dest);
	Routine SetTotalScore();

	// Cells that the last spin has brought: so much have they collected.
	std::map<int, int64_t> curNumbers;
};
}

// Fifteen reels that hold their purses. A new green one collects the numbers of all red ones, a golden one those of all that
// lie there; a cell may also bring another spin. In the end all numbers are added up.
#pragma once

#include "HoldGame.h"
#include "SlotsGameTypes.h"

namespace NS_SLOTS {
// Purses shine in the treasury; all else lies in the dark.
class ViroBonusSymbol : public ReelSymbol {
public:
	void Refresh(MachineModel::View view) override;
	// What is in it goes to another one, or to the sum; what another one has comes in.
	void Give(Ref<Node> game);
	void Take(Ref<Node> game);

	Ref<CanvasGroup> light;
};

class ViroBonusGame : public HoldGame {
public:
	void OnCreate() override;

	// Above the reels: how many spins are left, and of how many, then the sum.
	Ref<Node> Remain, labelNode;
	// Beside the sum: there the numbers fly in.
	Ref<Node> purse;
	Ref<Lettering> total;
	// What flies from one to the other.
	Ref<Node> trail;

private:
	int CodeOf(int reel) const { return Model().GetResultSymbol(Column(reel), Row(reel)).code; }
	Ref<ViroBonusSymbol> Purse(int reel) const { return Symbol(reel)->node->Get<ViroBonusSymbol>(); }
	bool IsNew(int reel) const;
	void ShowSpins();
	bool IsHeld(int reel) const override;
	bool IsReset() const override;
	MachineModel::View Landed(int reel) override;
	void OnCatch(int reel) override;
	Routine ShowAfterStop() override;
	Routine DoAddSpinCount();
	Routine DoScatterNumberAdd(int dest);
	Routine ShowParticleMove(int source, int dest);
	Routine SetTotalScore();

	// Cells that the last spin has brought: so much have they collected.
	std::map<int, int64_t> curNumbers;
	// How long a number takes from one to the other.
	float flight = 0;
};
}

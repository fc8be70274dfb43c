// Fortune Bowl's fifteen reels that hold their purses. A new green purse collects the numbers of all red ones, a golden one
// those of all others; a cell may also bring an extra spin. At the end all numbers are added up.
#pragma once

#include "client/slots/framework/SlotsGameTypes.h"
#include "client/slots/games/HoldGame.h"

namespace NS_SLOTS {
// Purses and extra spins are bright, all other symbols dark.
class ViroBonusSymbol : public ReelSymbol {
public:
	void Refresh(MachineModel::CellView view) override;
	// Plays when this purse's number goes to another purse. The effect is a child of `game`.
	void PlayGive(Ref<Node> game);
	// Plays when this purse receives a number.
	void PlayReceive(Ref<Node> game);

	Ref<CanvasGroup> light;
};

// The game with its reels, up to the sum of all numbers.
class ViroBonusGame : public HoldGame {
public:
	void OnCreate() override;

	// Above the reels: the spins that are left, and how many there were.
	Ref<Node> spinsPanel;
	// Takes the place of `spinsPanel` when the purses are summed up.
	Ref<Node> labelNode;
	// The purse beside the sum, where the numbers fly in.
	Ref<Node> sumPurse;
	// All spins of this game, behind those that are left.
	Ref<LabelBase> spinsTotal;
	// Flies between two purses.
	Ref<Node> trail;

private:
	Ref<ViroBonusSymbol> PurseSymbol(int cell) const { return Symbol(cell)->node->Get<ViroBonusSymbol>(); }
	bool IsNew(int cell) const;
	void ShowSpins();
	bool IsHeld(int cell) const override;
	bool HasRefilledSpins() const override;
	MachineModel::CellView ResultView(int cell) override;
	void OnCatch(int cell) override;
	Routine ShowAfterStop() override;
	// Extra spins fly to the counter.
	Routine DoAddSpinCount();
	// A new purse collects the numbers of others.
	Routine DoScatterNumberAdd(int target, float flightSeconds);
	// A number flies from one purse to another.
	Routine ShowParticleMove(int source, int target, float seconds);
	// The payout: all numbers fly to the sum.
	Routine SetTotalScore();

	// The sum that each new purse of the last spin has collected so far, by cell.
	std::map<int, int64_t> collectedNumbers;
};
}

// A game that keeps what it catches: each reel has a single place, and one that has caught something turns no more.
// It goes on by itself as long as it has spins, and pays in the end what lies there.
#pragma once

#include "ReelSymbol.h"
#include "RollingNumber.h"
#include "SlotsController.h"

namespace NS_SLOTS {
class HoldGame : public Component {
public:
	void OnCreate() override;
	void OnFrame() override;
	void OnDestroy() override;
	void OnStartSpin(Args);
	void OnStopSpin(Args);
	void OnEventGameStatusChanged(Args);

	// Those of the first column from the top down, then those of the next.
	Ref<SlotsController> reels;
	// How many spins are left. What holds one plays "bao" when they are as many as at first.
	List<Ref<Lettering>> leftCounts;
	// What has been paid.
	Ref<RollingNumber> sum;

protected:
	virtual int SpinsLeft() const { return SlotsModel::Inst().bonus_game_left_count; }
	// Whether a catch has brought back all of them.
	virtual bool IsReset() const { return SpinsLeft() == SPINS; }
	// Whether that reel has caught something, and what it shows: now, and while it turns.
	virtual bool IsHeld(int reel) const = 0;
	virtual MachineModel::View Landed(int reel) { return Model().GetResultSymbol(Column(reel), Row(reel)); }
	virtual MachineModel::View Passing(int reel) { return Model().GetNextViewSymbol(Column(reel)); }
	virtual void OnCatch(int) {}
	// What the machine makes of its symbols when all reels stand, before it goes on.
	virtual Routine ShowAfterStop() { co_return; }

	// The reels stop column by column, so many seconds apart.
	void StopByColumns(float apart);

	// The player looks at something for so long, unless he presses STOP.
	Routine Rest(float seconds);
	// Then the next thing is shown.
	Routine ShowFor(float seconds);
	// Adds up what the reels are worth, one after the other, then shows the next thing. A press on STOP shows the rest at once.
	Routine PayOut();
	// What lies there already is seen on the bar, from the first moment on.
	void CountHeld();
	void CountCatch(int reel);
	virtual int64_t Worth(int reel) { return Landed(reel).worth; }
	// On its way to the sum, for so long.
	virtual void Strike(int, float) {}

	static MachineModel &Model() { return MachineModel::Playing(); }
	int Column(int reel) const { return reel / rows; }
	int Row(int reel) const { return reel % rows; }
	Ref<ReelSymbol> Symbol(int reel) const { return reels->GetSlotViewSymbol<ReelSymbol>(reel, 0); }
	void RefreshAction();

	// As many as there are at first.
	static constexpr int SPINS = 3;
	// The player has pressed STOP while something is paid.
	bool isHurrying = false;

private:
	void OnSymbolUpdate(SymbolInfo info);
	void OnColumnBounce(int reel);
	void OnSlotsMoveFinish() { Run(&HoldGame::FinishSpin); }
	Routine FinishSpin();
	void ShowSpinsLeft(int left);

	int rows = 1;
	int shownLeft = 0;
	bool canStop = false;
};
}

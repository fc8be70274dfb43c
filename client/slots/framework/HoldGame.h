// A game that holds the symbols it catches: each reel shows a single cell, and stands once it has caught a symbol.
// The game spins by itself while it has spins left, and then pays all held symbols.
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

	// The reels of the first column from top to bottom, then those of the next column.
	Ref<SlotsController> reels;
	// The number of spins left. Its parent plays "bao" when the count is reset.
	List<Ref<LabelBase>> leftCounts;
	Ref<RollingNumber> sum;

protected:
	virtual int SpinsLeft() const { return SlotsModel::Inst().bonus_game_left_count; }
	// Whether a catch has reset the number of spins.
	virtual bool IsReset() const { return SpinsLeft() == SPINS_AFTER_CATCH; }
	// Whether the reel has caught a symbol, and the symbols that it shows: at rest, and while it turns.
	virtual bool IsHeld(int reel) const = 0;
	virtual MachineModel::CellView SymbolAt(int reel) { return Model().GetResultSymbol(Column(reel), Row(reel)); }
	virtual MachineModel::CellView RollingSymbol(int reel) { return Model().GetNextViewSymbol(Column(reel)); }
	virtual void OnCatch(int) {}
	// What a machine does with its symbols when all reels stand, before the next spin.
	virtual Routine ShowAfterStop() { co_return; }

	// Stops the reels column by column.
	void StopByColumns(float secondsBetween);

	// Waits for so many seconds, or until the player presses STOP.
	Routine Pause(float seconds);
	// Waits likewise, then starts the next action.
	Routine PauseAndGoOn(float seconds);
	// Adds up the worth of the reels one by one, then starts the next action. STOP skips to the total.
	Routine PayOut();
	virtual int64_t CoinsAt(int reel) { return SymbolAt(reel).worth; }
	// Shows how a symbol's worth goes to the sum, within so many seconds.
	virtual void SendToSum(int, float) {}

	static MachineModel &Model() { return MachineModel::Current(); }
	int Column(int reel) const { return reel / rows; }
	int Row(int reel) const { return reel % rows; }
	Ref<ReelSymbol> Symbol(int reel) const { return reels->GetSlotViewSymbol<ReelSymbol>(reel, 0); }
	void StartNextAction();

	// The spins that the player has at the start, and again after each catch.
	static constexpr int SPINS_AFTER_CATCH = 3;
	// The player has pressed STOP during a pause or the payout.
	bool isHurrying = false;

private:
	void OnSymbolUpdate(SymbolInfo info);
	void OnColumnBounce(int reel);
	void OnSlotsMoveFinish() { Run(&HoldGame::FinishSpin); }
	Routine FinishSpin();
	void ShowSpinsLeft(int left);
	void CountTo(int64_t total, float seconds);

	int rows = 1;
	int shownLeft = 0;
	bool canStop = false;
};
}

#pragma once

#include "ReelSymbol.h"
#include "SkippableShow.h"
#include "client/slots/reels/SlotsController.h"
#include "client/ui/widgets/CountUpLabel.h"

namespace NS_SLOTS {
// The hold game: it keeps the symbols that it catches. Each cell of the board is a reel of its own, which stands once it has caught a
// symbol. The game spins by itself while it has spins left, and then pays all held symbols.
class HoldGame : public Component {
public:
	void OnCreate() override;
	void OnFrame() override;
	void OnDestroy() override;
	void OnStartSpin();
	void OnStopSpin();
	void OnEventGameStatusChanged();

	// A reel for each cell: those of the first column from top to bottom, then those of the next column. Cells are
	// counted in this order.
	Ref<SlotsController> cellReels;
	// The number of spins left. Its parent plays "bao" when the count is reset.
	SharedList<Ref<LabelBase>> leftCounts;
	Ref<CountUpLabel> sum;

protected:
	virtual int SpinsLeft() const { return SlotsModel::Inst().GetBonusGame().bonus_game_left_count; }
	// Whether a catch has brought the player all spins again.
	virtual bool HasRefilledSpins() const { return SpinsLeft() == SPINS_AFTER_CATCH; }
	// Whether the cell has caught a symbol.
	virtual bool IsHeld(int cell) const = 0;
	// The symbol on which a cell stops.
	virtual MachineModel::CellView ResultView(int cell) { return Model().StoppingSymbol(Column(cell), Row(cell)); }
	// The code of that symbol.
	int CodeOf(int cell) const { return Model().ResultSymbol(Column(cell), Row(cell)).code; }
	// The next symbol that passes by while the cell turns.
	virtual MachineModel::CellView RollingView(int cell) { return Model().NextSymbol(Column(cell)); }
	virtual void OnCatch(int) {}
	// Shows the machine's own effects on its symbols when all reels stand, before the next spin.
	virtual Routine ShowAfterStop() { co_return; }

	// Stops the reels column by column.
	void StopByColumns(float secondsBetween);

	// Waits for `seconds`, and offers STOP to skip that.
	Routine Pause(float seconds);
	// Pauses, then starts the next action.
	Routine PauseBeforeNextAction(float seconds);
	// Adds up the coins of the cells one by one, then starts the next action. STOP skips to the total.
	Routine PayOut();
	virtual int64_t CoinsAt(int cell) { return ResultView(cell).number; }
	// Shows how the coins of that cell's symbol go to the sum, within these seconds.
	virtual void SendToSum(int, float) {}
	// The jackpot that the cell's symbol pays, if it is one that is to be shown.
	virtual std::optional<Jackpot> JackpotAt(int) const { return std::nullopt; }
	// Shows a jackpot among the prizes in its own window, and waits until that is gone.
	Routine ShowJackpot(Jackpot jackpot, int64_t coins);

	static MachineModel &Model() { return MachineModel::Current(); }
	int CellCount() const { return cellReels->ColumnCount(); }
	std::vector<int> HeldCells() const;
	ReelCell PlaceOf(int cell) const { return {cell / rowCount, cell % rowCount}; }
	int Column(int cell) const { return PlaceOf(cell).ColumnIndex; }
	int Row(int cell) const { return PlaceOf(cell).RowIndex; }
	Ref<ReelSymbol> Symbol(int cell) const { return cellReels->GetSlotViewSymbol<ReelSymbol>(cell, 0); }
	void StartNextAction();

	// The spins that the player has at the start, and again after each catch.
	static constexpr int SPINS_AFTER_CATCH = 3;
	// STOP shortens the pauses and the payout.
	SkippableShow show;

private:
	void OnSymbolUpdate(SymbolInfo info);
	void OnColumnBounce(int cell);
	void OnSlotsMoveFinish() { Run(&HoldGame::FinishSpin); }
	Routine FinishSpin();
	void ShowSpinsLeft(int left);
	void CountTo(int64_t total, float seconds);

	// The rows of the board that the reels stand for.
	int rowCount = 1;
};
}

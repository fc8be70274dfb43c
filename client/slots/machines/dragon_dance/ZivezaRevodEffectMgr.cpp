/*
 * Marks a win in two ways at once: golden frames for the winning cells, and skeletons in place of
 * the symbols in the marked cells. ShowWins places the frames, ShowCells hides the symbols, and
 * HideWinEffect undoes both.
 */
#include "ZivezaRevodEffectMgr.h"

#include "client/View.h"

using namespace std;

namespace NS_DRAGON_DANCE {
void ZivezaRevodEffectMgr::Create(Ref<SlotsController> controller)
{
	LineEffectMgr::Create(controller);
	frames.Create(frame);
}

void ZivezaRevodEffectMgr::ShowWins(MachineModel &model, const vector<MachineModel::Win> &lines)
{
	LineEffectMgr::ShowWins(model, lines);
	set<ReelCell> framed;
	for(const MachineModel::Win &line : lines) {
		for(ReelCell cell : line.cells) {
			// Lines may cross. insert reports false for a cell that is already in the set, so two
			// lines through one cell share a single frame.
			if(framed.insert(cell).second)
				frames.ShowNext()->localPos = reels->CellPosition(cell.ColumnIndex, cell.RowIndex);
		}
	}
}

void ZivezaRevodEffectMgr::HideWinEffect()
{
	LineEffectMgr::HideWinEffect();
	frames.Hide();
	// Nothing records which symbols were hidden, so all columns are restored.
	for(int column = 0; column < reels->ColumnCount(); ++column) {
		for(Ref<ZivezaRevodNormalSymbol> symbol : reels->GetSlotViewSymbols<ZivezaRevodNormalSymbol>(column))
			symbol->StopWinAnimation();
	}
}

void ZivezaRevodEffectMgr::ShowCells(MachineModel &model, const Marks &marked)
{
	LineEffectMgr::ShowCells(model, marked);
	for(int column = 0; column < reels->ColumnCount(); ++column) {
		for(int row = 0; row < reels->SymbolViewCount; ++row) {
			if(marked[column][row])
				reels->GetSlotViewSymbol<ZivezaRevodNormalSymbol>(column, row)->PlayWinAnimation();
		}
	}
}

REFLECT(ZivezaRevodNormalSymbol, ReelSymbol) {}
REFLECT(ZivezaRevodEffectMgr, LineEffectMgr) { FIELDS(frame); }
}

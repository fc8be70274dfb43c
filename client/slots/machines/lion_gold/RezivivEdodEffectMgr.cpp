/*
 * Adds a lion over the reels for each winning tall symbol, on top of the usual line effects.
 * Create prepares the copies, ShowCells places them and HideWinEffect removes them.
 */
#include "RezivivEdodEffectMgr.h"

#include "RezivivEdodDefine.h"
#include "client/View.h"

using namespace std;

namespace NS_FORTUNE_WILD {
void RezivivEdodEffectMgr::Create(Ref<SlotsController> controller)
{
	LineEffectMgr::Create(controller);
	SpineTemplate lion = SpineFor(RezivivEdodDefine::SYMBOL_H1);
	lions.Create(Asset::LoadPrefab(window, lion.bundle, lion.name));
}

void RezivivEdodEffectMgr::HideWinEffect()
{
	LineEffectMgr::HideWinEffect();
	lions.Hide();
}

void RezivivEdodEffectMgr::ShowCells(MachineModel &model, const Marks &marked)
{
	LineEffectMgr::ShowCells(model, marked);
	// From the middle of the top cell to the middle of the lion: with 3 rows, one step.
	const Vec3 fromTopToMiddle = reels->Step() * (float(model.RowCount() - 1) / 2);

	for(int column = 0; column < ssize(marked); ++column) {
		// A lion is shown once, however many of its cells win.
		optional<int> shownTop;
		for(int row = 0; row < ssize(marked[column]); ++row) {
			MachineModel::CellView view = model.FinalSymbol(column, row);
			// IsTall is asked before tallPart is read. Part 1 in row 0 puts the top at -1, outside
			// the board.
			if(!marked[column][row] || !view.IsTall() || shownTop == row - *view.tallPart)
				continue;

			shownTop = row - *view.tallPart;
			lions.ShowNext()->localPos = reels->CellPosition(column, *shownTop) + fromTopToMiddle;
		}
	}
}

REFLECT(RezivivEdodEffectMgr, LineEffectMgr) { FIELDS(window); }
}

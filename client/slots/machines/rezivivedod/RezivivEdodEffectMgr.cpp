/*
 * Adds lions to the win effects of the lines: Create hands over the template, ShowCells places a
 * copy for each winning lion, and HideWinEffect hides them.
 */
#include "RezivivEdodEffectMgr.h"

#include "RezivivEdodDefine.h"
#include "View.h"

using namespace std;

namespace NS_FORTUNE_WILD {
void RezivivEdodEffectMgr::Create(Ref<SlotsController> of)
{
	LineEffectMgr::Create(of);
	Spine lion = SpineFor(RezivivEdodDefine::SYMBOL_H1);
	lions.Create(Asset::LoadPrefab(window, lion.bundle, lion.name));
}

void RezivivEdodEffectMgr::HideWinEffect()
{
	LineEffectMgr::HideWinEffect();
	lions.Hide();
}

void RezivivEdodEffectMgr::ShowCells(MachineModel &model, const Cells &marked)
{
	LineEffectMgr::ShowCells(model, marked);
	// INT_MIN matches no top, so the first winning lion of a column is shown. Part 1 in row 0
	// gives a top of -1: that lion starts above the reels. The copy is placed (parts - 1) / 2
	// steps from the top, in the middle of the lion.
	for(int column = 0; column < int(marked.size()); ++column)
		for(int row = 0, shown = INT_MIN; row < int(marked[size_t(column)].size()); ++row) {
			MachineModel::View view = model.GetFinalSymbol(column, row);
			// A lion is shown once, however many of its cells win.
			if(int top = row - view.part; marked[size_t(column)][size_t(row)] && view.IsTall() && exchange(shown, top) != top)
				lions.Next()->localPos = reels->CellPlace(column, top) + reels->Step() * (float(model.Parts() - 1) / 2);
		}
}

REFLECT(RezivivEdodEffectMgr, LineEffectMgr) { FIELDS(window); }
}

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

void RezivivEdodEffectMgr::ShowCells(MachineModel &model, const Cells &marked)
{
	LineEffectMgr::ShowCells(model, marked);
	const Vec3 fromTopToMiddle = reels->Step() * (float(model.RowCount() - 1) / 2);

	for(int column = 0; column < ssize(marked); ++column) {
		// A lion is shown once, however many of its cells win.
		int shownTop = INT_MIN;
		for(int row = 0; row < ssize(marked[column]); ++row) {
			MachineModel::CellView view = model.FinalSymbol(column, row);
			const int top = row - view.part;
			if(!marked[column][row] || !view.IsTall() || top == shownTop)
				continue;

			shownTop = top;
			lions.ShowNext()->localPos = reels->CellPosition(column, top) + fromTopToMiddle;
		}
	}
}

REFLECT(RezivivEdodEffectMgr, LineEffectMgr) { FIELDS(window); }
}

/*
 * Shows the child node "frame" on SYMBOL_WILD2 cells at each refresh, and lets other code hide or
 * show it through ModifySymbolImg.
 */
#include "RezivivEdodNormalSymbol.h"

#include "RezivivEdodDefine.h"

namespace NS_FORTUNE_WILD {
void RezivivEdodNormalSymbol::Refresh(MachineModel::CellView view)
{
	ReelSymbol::Refresh(view);
	// Comes after the base refresh, since the check below reads Code(), which has to be that of
	// the new view.
	ModifySymbolImg(true);
}

void RezivivEdodNormalSymbol::ModifySymbolImg(bool hasFrame)
{
	if(Code() == RezivivEdodDefine::SYMBOL_WILD2)
		Art()->Find("frame")->SetActive(hasFrame);
}

REFLECT(RezivivEdodNormalSymbol, ReelSymbol) {}
}

/*
 * Draws a cell, choosing its picture from the code and hiding the mask, where there is one, on
 * coins.
 */
#include "VaziravurSymbol.h"

#include "VaziravurModel.h"

namespace NS_VAZIRAVUR {
void VaziravurBaseSymbol::Refresh(MachineModel::CellView view)
{
	ReelSymbol::Refresh(view);
	if(symbol_mask)
		symbol_mask->SetActive(!VaziravurModel::IsCoin(view.code));
}

int VaziravurBaseSymbol::PictureCode(int symbol) const
{
	int look = VaziravurModel::PictureCodeOf(symbol);
	// Coin 1523 becomes 1503 and is drawn as 1501, while jackpot coin 1531 keeps its picture,
	// 1511.
	return VaziravurModel::IsCoin(symbol) && look < VaziravurModel::MINI ? int(VaziravurModel::FIRST_COIN) : look;
}

REFLECT(VaziravurBaseSymbol, ReelSymbol) { FIELDS(symbol_mask); }
REFLECT(VaziravurNormalSymbol, VaziravurBaseSymbol) {}
REFLECT(VaziravurBigSymbol, VaziravurBaseSymbol) {}
}

/*
 * Chooses the picture by which a symbol is drawn.
 */
#include "VaziravurSymbol.h"

#include "VaziravurModel.h"

namespace NS_VAZIRAVUR {
int VaziravurNormalSymbol::Picture(int symbol) const
{
	// 1523 looks like 1503, which is below MINI and so becomes 1501; 1531 becomes 1511 and stays.
	int look = VaziravurModel::LookOf(symbol);
	return VaziravurModel::IsCoin(symbol) && look < VaziravurModel::MINI ? int(VaziravurModel::COIN) : look;
}

REFLECT(VaziravurNormalSymbol, ReelSymbol) {}
REFLECT(VaziravurBigSymbol, VaziravurNormalSymbol) {}
}

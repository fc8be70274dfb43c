/*
 * Gives all dragons the picture of the wild and all coins that of one coin, then writes the
 * multiplier on the dragons.
 */
#include "DuduvidUvudovaSymbol.h"

#include "DuduvidUvudovaDefine.h"
#include "View.h"

namespace NS_SLOTS {
using Define = DuduvidUvudovaDefine;

int DuduvidUvudovaSymbol::PictureCode(int symbol) const
{
	if(Define::IsDragonSymbol(symbol))
		return Define::SYMBOL_WILD;
	return Define::IsCoinsSymbol(symbol) ? int(Define::SYMBOL_COIN) : symbol;
}

void DuduvidUvudovaSymbol::Refresh(MachineModel::CellView view)
{
	ReelSymbol::Refresh(view);
	// The plain wild gets an empty text, so no multiplier remains from the symbol shown before.
	if(Ref<Node> multiple = Define::IsDragonSymbol(view.code) ? Art()->Find("multiple") : nullptr)
		multiple->Get<LabelBase>()->text = view.code > Define::SYMBOL_WILD ? "x" + std::to_string(Define::GetWildMultiple(view.code)) : "";
}

REFLECT(DuduvidUvudovaSymbol, ReelSymbol) {}
}

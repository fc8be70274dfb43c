/*
 * Draws all coins with one picture and all wilds with another, and writes the multiplier on the
 * wild. PictureCode chooses the picture, and Refresh fills in the text.
 */
#include "DuduvidUvudovaSymbol.h"

#include "DuduvidUvudovaDefine.h"
#include "client/View.h"

using namespace std;

namespace NS_SLOTS {
using Define = DuduvidUvudovaDefine;

void DuduvidUvudovaSymbol::Refresh(MachineModel::CellView view)
{
	ReelSymbol::Refresh(view);
	if(!Define::IsDragonSymbol(view.code))
		return;
	// Code 1102 shows "x2". The plain wild gets an empty text, so that no earlier multiplier stays
	// on it.
	if(Ref<Node> multiple = Art()->Find("multiple"))
		multiple->Get<LabelBase>()->text = view.code > Define::SYMBOL_WILD ? "x" + to_string(Define::GetWildMultiple(view.code)) : "";
}

int DuduvidUvudovaSymbol::PictureCode(int symbol) const
{
	if(Define::IsDragonSymbol(symbol))
		return Define::SYMBOL_WILD;
	// Codes 1501 to 1510 share the picture of 1501; jackpots and the rest keep their own.
	return Define::IsCoinsSymbol(symbol) ? int(Define::SYMBOL_COIN) : symbol;
}

REFLECT(DuduvidUvudovaSymbol, ReelSymbol) {}
}

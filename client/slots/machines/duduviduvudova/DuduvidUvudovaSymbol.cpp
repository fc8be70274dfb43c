#include "DuduvidUvudovaSymbol.h"

#include "DuduvidUvudovaModel.h"
#include "View.h"

namespace NS_SLOTS {
using Model = DuduvidUvudovaModel;

int DuduvidUvudovaSymbol::Picture(int symbol) const
{
	return symbol > Model::WILD && symbol <= Model::WILD_LAST ? int(Model::WILD) : symbol >= Model::COIN && symbol < Model::MINI ? int(Model::COIN) : symbol;
}

void DuduvidUvudovaSymbol::Refresh(MachineModel::View view)
{
	ReelSymbol::Refresh(view);
	if(Ref<Node> multiple = Picture(view.code) == Model::WILD ? Art()->Find("multiple") : nullptr)
		multiple->Get<Lettering>()->text = view.code > Model::WILD ? "x" + std::to_string(view.code - Model::WILD + 1) : "";
}

REFLECT(DuduvidUvudovaSymbol, ReelSymbol) {}
}

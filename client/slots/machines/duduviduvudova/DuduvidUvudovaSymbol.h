// Coins differ only in their amount, wilds only in their multiplier.
#pragma once

#include "ReelSymbol.h"

namespace NS_SLOTS {
class DuduvidUvudovaSymbol : public ReelSymbol {
public:
	void Refresh(MachineModel::CellView view) override;

protected:
	int PictureCode(int symbol) const override;
};
}

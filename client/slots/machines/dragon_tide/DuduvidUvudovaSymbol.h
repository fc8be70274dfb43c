#pragma once

#include "client/slots/games/ReelSymbol.h"

namespace NS_SLOTS {
// A symbol of Dragon Tide. Coins differ only in their amount, wilds only in their multiplier.
class DuduvidUvudovaSymbol : public ReelSymbol {
public:
	void Refresh(MachineModel::CellView view) override;

protected:
	int PictureCode(int symbol) const override;
};
}

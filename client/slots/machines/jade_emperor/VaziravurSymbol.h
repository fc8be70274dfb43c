#pragma once

#include "client/slots/games/ReelSymbol.h"

namespace NS_VAZIRAVUR {
using namespace NS_SLOTS;

// A cell of a reel in Jade Emperor, and the big symbol that covers nine. Coins up to a hundred bets differ only in their amount.
class VaziravurBaseSymbol : public ReelSymbol {
public:
	void Refresh(MachineModel::CellView view) override;

	// Covers all symbols but coins while coins are held.
	Ref<Node> symbol_mask;

protected:
	int PictureCode(int symbol) const override;
};

class VaziravurNormalSymbol : public VaziravurBaseSymbol {};
class VaziravurBigSymbol : public VaziravurBaseSymbol {};
}

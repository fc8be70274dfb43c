// One cell of a reel, and one that covers nine. All coins up to a hundred bets look alike but for what they are worth.
#pragma once

#include "ReelSymbol.h"

namespace NS_VAZIRAVUR {
using namespace NS_SLOTS;

class VaziravurBaseSymbol : public ReelSymbol {
public:
	void Refresh(MachineModel::View view) override;

	// Lies over what is no coin, where coins are held.
	Ref<Node> symbol_mask;

protected:
	int Picture(int symbol) const override;
};
class VaziravurNormalSymbol : public VaziravurBaseSymbol {};
class VaziravurBigSymbol : public VaziravurBaseSymbol {};
}

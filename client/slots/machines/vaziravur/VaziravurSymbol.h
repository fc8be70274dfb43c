// One cell of a reel, and one that covers nine. All coins up to a hundred bets look alike but for what they are worth.
#pragma once

#include "ReelSymbol.h"

namespace NS_VAZIRAVUR {
using namespace NS_SLOTS;

class VaziravurNormalSymbol : public ReelSymbol {
protected:
	int Picture(int symbol) const override;
};
class VaziravurBigSymbol : public VaziravurNormalSymbol {};
}

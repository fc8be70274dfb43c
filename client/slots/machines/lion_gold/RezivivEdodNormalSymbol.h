#pragma once

#include "client/slots/games/ReelSymbol.h"

namespace NS_FORTUNE_WILD {
using namespace NS_SLOTS;

// One cell of Lion Gold's reels. A rolling wild has a gold frame of its own, which disappears after the stop.
class RezivivEdodNormalSymbol : public ReelSymbol {
public:
	void Refresh(MachineModel::CellView view) override;
	void ModifySymbolImg(bool hasFrame);
};
}

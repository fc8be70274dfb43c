// One cell of the lion machine's reels. A rolling wild has a gold frame of its own, which disappears after the stop.
#pragma once

#include "ReelSymbol.h"

namespace NS_FORTUNE_WILD {
using namespace NS_SLOTS;

class RezivivEdodNormalSymbol : public ReelSymbol {
public:
	void Refresh(MachineModel::CellView view) override;
	void ModifySymbolImg(bool hasGoldFrame);
};
}

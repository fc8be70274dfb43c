// One cell of the lion's reels. A wild goes by in a gold frame of its own, and lays it aside when it has landed: then only
// the frames count that lie on the reels.
#pragma once

#include "ReelSymbol.h"

namespace NS_FORTUNE_WILD {
using namespace NS_SLOTS;

class RezivivEdodNormalSymbol : public ReelSymbol {
public:
	void Refresh(MachineModel::View view) override;
	void ModifySymbolImg(bool hasGoldFrame);
};
}

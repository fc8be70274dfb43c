// All coins look alike but for what they are worth, all wilds but for their multiple.
#pragma once

#include "ReelSymbol.h"

namespace NS_SLOTS {
class DuduvidUvudovaSymbol : public ReelSymbol {
public:
	void Refresh(MachineModel::View view) override;

protected:
	int Picture(int symbol) const override;
};
}

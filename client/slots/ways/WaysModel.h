#pragma once

#include "client/slots/framework/MachineModel.h"

namespace NS_SLOTS {
// A machine that pays on ways: equal symbols on reels beside each other, from the left, wherever they stand.
// Each win is a symbol with all its cells.
class WaysModel : public MachineModel {
protected:
	Win ReadWin(const Json &value) const override;
};
}

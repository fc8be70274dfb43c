// The root of a machine that pays on ways, under the names that its windows have there.
#pragma once

#include "MachineView.h"
#include "SlotsGameTypes.h"
#include "WaysModel.h"

namespace NS_SLOTS {
class WaysGameView : public MachineView {
public:
	MachineModel &Model() override { return Service<WaysModel>(); }

protected:
	Text WindowFor(SLOTS_SWITCH_GAME_TYPE effect) const override;
};
}

#pragma once

#include "WaysModel.h"
#include "client/slots/framework/SlotsGameTypes.h"
#include "client/slots/games/MachineView.h"

namespace NS_SLOTS {
// The root of a machine that pays on ways. Its windows have names of their own.
class WaysGameView : public MachineView {
public:
	MachineModel &Model() override { return Service<WaysModel>(); }

protected:
	Text WindowFor(SLOTS_SWITCH_GAME_TYPE effect) const override;
};
}

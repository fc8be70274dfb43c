#pragma once

#include "ChristmasModel.h"
#include "client/slots/games/MachineView.h"

namespace NS_CHRISTMAS {
// Candy Snow as a whole. Its free games fill more and more reels with wilds.
class ChristmasGameView : public MachineView {
public:
	MachineModel &Model() override { return ChristmasModel::Inst(); }
};
}

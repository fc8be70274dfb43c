/*
 * Ties the machine's view to the shared ChristmasModel through Model().
 */
#pragma once

#include "ChristmasModel.h"
#include "MachineView.h"

namespace NS_CHRISTMAS {
class ChristmasGameView : public MachineView {
public:
	MachineModel &Model() override { return ChristmasModel::Inst(); }
};
}

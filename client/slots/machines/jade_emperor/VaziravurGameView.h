#pragma once

#include "LineGameView.h"
#include "SlotsGameTypes.h"
#include "VaziravurModel.h"

namespace NS_VAZIRAVUR {
// Jade Emperor as a whole: three gates bring free games, six coins the hold game.
class VaziravurGameView : public LineGameView {
public:
	MachineModel &Model() override { return VaziravurModel::Inst(); }

private:
	void QueueBonusPayOut() override;
	Text WindowFor(SLOTS_SWITCH_GAME_TYPE effect) const override;
};
}

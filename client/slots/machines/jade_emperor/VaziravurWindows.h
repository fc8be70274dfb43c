// The windows between Jade Emperor's games.
#pragma once

#include "client/slots/framework/SlotsActionWindow.h"
#include "client/slots/framework/SlotsGameRule.h"

namespace NS_VAZIRAVUR {
using namespace NS_SLOTS;

class VaziravurTransToFree : public SlotsActionWindow {};
class VaziravurExtraFree : public SlotsActionWindow {};
class VaziravurTransToBonus : public SlotsActionWindow {};
class VaziravurSettlementBonus : public SlotsActionWindow {};
class VaziravurRule : public GameRule {};

// The win of the free games, and how many there were.
class VaziravurSettlementFree : public SlotsActionWindow {
public:
	void OnStart() override;

	Ref<LabelBase> fntFreeGameCount;
};

// Shown for one of the greatest coins, or a full board.
class VaziravurGrandJackpot : public SlotsActionWindow {};
}

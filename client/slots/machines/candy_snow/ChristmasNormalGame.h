#pragma once

#include "ChristmasCandyEffectMgr.h"
#include "client/slots/games/ReelGame.h"
#include "client/slots/lines/LineEffectMgr.h"

namespace NS_CHRISTMAS {
class ChristmasNormalSymbol : public ReelSymbol {};
class ChristmasEffectMgr : public LineEffectMgr {};

// The reels of Candy Snow, below the candies.
class ChristmasNormalGame : public ReelGame {
public:
	void OnCreate() override;
	void OnStartSpin() override;
	Routine ShowAfterStop() override;
	// Each result brings new candies.
	void OnEvtSetupResOk() { candies->RefreshCandy(ChristmasCandyEffectMgr::Arrival::AFTER_OLD_ONES); }

	Ref<ChristmasCandyEffectMgr> candies;

private:
	void SetTwinkling(int reel, bool on);
};
}

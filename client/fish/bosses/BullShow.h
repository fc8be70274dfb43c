#pragma once

#include "GameEffectBossBase.h"

namespace Rivu {
// The bull has no rounds: it runs through the table, again and again, and at last into the glass.
class GameEffectFish1525 : public GameEffectBossBase {
public:
	void OnEventCatchBoss(const BossCaught &caught) override;

protected:
	CoinWay WayOfCoins() const override { return CoinWay::RAIN; }
	// The run is there for every catch.
	bool ComesInBall() const override { return false; }
};
}

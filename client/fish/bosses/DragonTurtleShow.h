#pragma once

#include "GameEffectBossBase.h"

namespace Rivu {
// The counter rides to the middle on the shell of the dragon turtle. There each round has a picture that takes the place of the
// one before it.
class GameEffectFish1506 : public GameEffectBossBase {
protected:
	CoinWay WayOfCoins() const override { return CoinWay::RAIN; }
	void _ModelEffect() override;
	void _ExplodeEffect() override;
	void _CarrierEffect(Vec2 at) override;
};
}

#pragma once

#include "GameEffectBossBase.h"

namespace Rivu {
// The hound leaps from the right and from the left in turn.
class GameEffectFish1503 : public GameEffectBossBase {
protected:
	CoinWay WayOfCoins() const override { return CoinWay::RAIN; }
	void _ModelEffect() override;
};
}

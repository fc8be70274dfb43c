#pragma once

#include "GameEffectBossBase.h"

namespace Rivu {
// The dragon of the storm: lightning, then thunder. The last strike has a picture of its own.
class GameEffectFish1508 : public GameEffectBossBase {
protected:
	CoinWay WayOfCoins() const override { return CoinWay::RAIN; }
	void _ModelEffect() override;
	void OnModelEffectFinish() override;
	void CameraEffect() override;

private:
	// The last strike.
	void _ModelEffectFinal();
	void BeginStorm(const char *picture, float thunderAt);
	// The lightning, which comes before the thunder.
	void _ExplodeEffect01();
};
}

#pragma once

#include "GameEffectBossBase.h"

namespace Rivu {
// The iron shark strikes along the diagonals, each way once. The fifth round is a hail of torpedoes.
class GameEffectFish1504 : public GameEffectBossBase {
protected:
	CoinWay WayOfCoins() const override { return CoinWay::RAIN; }
	void _ModelEffect() override;

private:
	// The direction in which the shark strikes in this round.
	Vec3 _CalcRotation() const;
	// The hail of torpedoes.
	void _ModelEffectExtended();
};
}

#pragma once

#include "GameEffectBossBaseXiYou.h"

namespace Rivu {
// The monkey king strikes from the left and from the right in turn.
class GameEffectFish1529 : public GameEffectBossBaseXiYou {
protected:
	CoinWay WayOfCoins() const override { return CoinWay::RAIN; }
	void _ModelEffect() override;
	Ref<Node> _ExtendModelEffect() override;
	void PlayAwakeEffect() override { Awaken(); }
	// He stands on a cloud.
	float HeightBelowDrawing() const override { return 0.2f; }
	void CameraEffect() override { Shake({.seconds = 1.5f, .strength = 0.1f}); }

private:
	// The table swings with his staff.
	void CameraScaleEffect();
};
}

#pragma once

#include "GameEffectBossBaseXiYou.h"

namespace Rivu {
// The marshal, once beaten, lays about him until his rounds begin. In each he brings his rake down, and coins spring from its prongs.
class GameEffectFish1527 : public GameEffectBossBaseXiYou {
public:
	void OnEventBOSSEvent(const Text &moment, Ref<Node> sender) override;

protected:
	CoinWay WayOfCoins() const override { return CoinWay::RAIN; }
	void _DieEventRound() override;
	void _ModelEffect() override;
	Ref<Node> _ExtendModelEffect() override;

private:
	// The table swells until the rake comes down, and trembles then.
	void CameraScaleEffect();
};
}

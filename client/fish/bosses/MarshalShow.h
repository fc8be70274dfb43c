#pragma once

#include "GameEffectBossBaseRole.h"

namespace Rivu {
// The marshal brings his rake down.
class GameEffectFish1527 : public GameEffectBossBaseXiYou {
public:
	void OnEventBOSSEvent(const Text &moment, Ref<Node> sender) override;

protected:
	void _ModelEffect() override;
	Ref<Node> _ExtendModelEffect() override;

private:
	void CameraScaleEffect();
};
}

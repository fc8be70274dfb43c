#pragma once

#include "engine/scene/Component.h"

namespace Rivu {
// Starts an effect some time after its node is shown.
class EffectDelay : public Component {
public:
	void OnEnable() override;
	void OnDisable() override { Cancel(&EffectDelay::PlayAnim); }

	float delayTime = 0;

private:
	void PlayAnim() { Show(true); }
	void Show(bool on);
};
}

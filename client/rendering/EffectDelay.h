#pragma once

#include "engine/anim/Animator.h"
#include "engine/anim/Particles.h"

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

	List<Ref<Animator>> animators;
	Ref<ParticleSystem> particle;
};
}

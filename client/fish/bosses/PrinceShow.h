#pragma once

#include "GameEffectBossBaseRole.h"

namespace Rivu {
// The prince descends onto his lotus, and stays there for all rounds.
class GameEffectFish1528 : public GameEffectBossBaseXiYou {
public:
	void OnEventBulletTime(const Text &moment, Ref<Animator> animator) override;
	void OnEventBOSSEvent(const Text &moment, Ref<Node> sender) override;

	// The prince, his lotus, and the waves of fire around him.
	Ref<Node> modelEffect, lianhuaEffect, waveEffect;
	Ref<Animator> modelAnimator;

protected:
	void _DieEventRound() override;
	void _ModelEffect() override;
	Ref<Node> _ExtendModelEffect() override;
	void PlayEndEffect() override;

private:
	void Descend();
	void Move(const char *state);
	// Swing the table with his blows: in each round, and in the greater last one.
	void CameraScaleEffect();
	void CameraScaleEffect2();
	void WaveEffect();
};
}

#pragma once

#include "GameEffectBossBaseXiYou.h"

namespace Rivu {
// The prince descends onto his lotus, and stays there for all rounds.
class GameEffectFish1528 : public GameEffectBossBaseXiYou {
public:
	void OnEventBulletTime(const Text &moment, Ref<Animator> animator) override;
	void OnEventBOSSEvent(const Text &moment, Ref<Node> sender) override;

protected:
	void _DieEventRound() override;
	void _ModelEffect() override;
	Ref<Node> _ExtendModelEffect() override;
	void PlayEndEffect(EndTimes times) override;

private:
	void Descend();
	void Move(const char *state);
	// Swings the table with his blows.
	void CameraScaleEffect();
	// Swings the table more strongly, in the last round.
	void CameraScaleEffect2();
	void WaveEffect();

	// The prince.
	Ref<Node> modelEffect;
	// The prince's lotus.
	Ref<Node> lianhuaEffect;
	// The waves of fire around him.
	Ref<Node> waveEffect;
	Ref<Animator> modelAnimator;
};
}

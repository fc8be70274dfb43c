#pragma once

#include "GameEffectBossBaseXiYou.h"

namespace Rivu {
// The prince fights all rounds in his lotus on a pond. Each round has an act of its own.
class GameEffectFish1528 : public GameEffectBossBaseXiYou {
public:
	void OnEventBulletTime(const Text &moment, Ref<Animator> animator) override;
	void OnEventBOSSEvent(const Text &moment, Ref<Node> sender) override;

protected:
	CoinWay WayOfCoins() const override { return CoinWay::RING; }
	void _DieEventRound() override;
	void _ModelEffect() override;
	Ref<Node> _ExtendModelEffect() override;
	void PlayEndEffect(EndTimes times) override;

private:
	// He stands in his lotus on the pond, where he fights.
	void Descend();
	void Move(const char *state);
	// Swings the table with his blows.
	void CameraScaleEffect();
	// Swings the table more strongly, in the last round.
	void CameraScaleEffect2();
	void WaveEffect();

	// The prince.
	Ref<Node> modelEffect;
	// The prince's lotus on the pond.
	Ref<Node> lianhuaEffect;
	// The waves of fire around him.
	Ref<Node> waveEffect;
	Ref<Animator> modelAnimator;
};
}

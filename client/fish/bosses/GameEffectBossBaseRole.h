#pragma once

#include "GameEffectBossBase.h"

namespace Rivu {
// Bosses who play their rounds themselves, as large as the screen and before a dark table. Who has given all the rounds that
// he can ends with a greater one.
class GameEffectBossBaseRole : public GameEffectBossBase {
public:
	void OnEventCatchBoss(Args args) override;
	void OnEventBossRound(Args args) override;

	Ref<Node> blackMaskGo;

protected:
	void _DieEventRound() override;
	void OnModelEffectFinish() override;
	void _CaleExplodeFish() override;
	void PlayEndEffect() override;
	virtual Ref<Node> _ExtendModelEffect();
	void PlayBlackMask();
	void DisPlayBlackMask();
	// What begins a fight without a carrier.
	void BeginFight();
	// Coins spring from the place that the model marks.
	Routine PlayFakeCoinOnModelPosition(Ref<Node> model, float seconds);

	bool IsFull() const { return round == maxRound; }
};

// The heroes of the journey to the west, who have a music of their own.
class GameEffectBossBaseXiYou : public GameEffectBossBaseRole {
protected:
	void Init() override;
};

// The fox spirit: one long dance of her tails and their fires, without rounds.
class GameEffectFish1526 : public GameEffectBossBaseXiYou {
public:
	void OnEventCatchBoss(Args args) override;
	void OnEventBossRound(Args args) override { ShowRound(args, 3); }

private:
	void PlayEffect();
	void DealMusic();
	void PlayFakeCoinEffect();

	float explodeTime1 = 4, explodeTime2 = 5.5f, explodeTime3 = 11.2f, explodeTime4 = 12.1f, explodeTime5 = 13;
};

// The marshal brings his rake down.
class GameEffectFish1527 : public GameEffectBossBaseXiYou {
public:
	void OnEventBOSSEvent(const Text &what, Ref<Node> sender) override;

protected:
	void _ModelEffect() override;
	Ref<Node> _ExtendModelEffect() override;

private:
	void CameraScaleEffect();
};

// The prince descends onto his lotus, and stays there for all rounds.
class GameEffectFish1528 : public GameEffectBossBaseXiYou {
public:
	void OnEventBulletTime(const Text &what, Ref<Animator> animator) override;
	void OnEventBOSSEvent(const Text &what, Ref<Node> sender) override;

	Ref<Node> modelEffect, lianhuaEffect, waveEffect;
	Ref<Animator> modelAnimator;

protected:
	void _DieEventRound() override;
	void _ModelEffect() override;
	Ref<Node> _ExtendModelEffect() override;
	void PlayEndEffect() override;

private:
	void Move(const char *state);
	void CameraScaleEffect();
	void CameraScaleEffect2();
	void WaveEffect();
};

// The great sage strikes from the left and from the right in turn.
class GameEffectFish1529 : public GameEffectBossBaseXiYou {
protected:
	void _ModelEffect() override;
	Ref<Node> _ExtendModelEffect() override;
	void PlayAwakeEffect() override;
	void CameraEffect() override { Shake(1.5f, 0.1f); }

private:
	void CameraScaleEffect();
};
}

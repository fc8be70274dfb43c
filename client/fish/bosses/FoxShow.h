#pragma once

#include "GameEffectBossBaseXiYou.h"

namespace Rivu {
// The fox spirit: one long dance of her tails and their fires, without rounds.
class GameEffectFish1526 : public GameEffectBossBaseXiYou {
public:
	void OnEventCatchBoss(const BossCaught &caught) override;
	void OnEventBossRound(const BossRound &answer) override { CountRoundGain(answer, 3); }

protected:
	CoinWay WayOfCoins() const override { return CoinWay::RING; }
	// While she hunts, coins come only from her prey.
	void GiveCoins() override;
	// Her tails.
	float HeightAboveDrawing() const override { return 0.15f; }
	// The dance is there for every catch, and is her greatest round.
	bool ComesInBall() const override { return false; }
	bool IsGreatestRound(int) const override { return true; }

private:
	// Plans the dance.
	void PlayEffect();
	// Tablets are narrower than her hunting ground.
	void KeepPreyInSight();
	void DealMusic();
	// A fire bursts, and coins spring from the small fish around the middle.
	void PlayFakeCoinEffect();

	bool isHunting = false;
	// The seconds from the start of the dance to each of the bursts. The last one catches the fish.
	static constexpr float explodeTime1 = 4, explodeTime2 = 5.5f;
	static constexpr float explodeTime3 = 11.2f, explodeTime4 = 12.1f;
	static constexpr float explodeTime5 = 13;
};
}

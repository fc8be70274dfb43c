#pragma once

#include "GameEffectBossBase.h"

namespace Rivu {
class FishView1512;

// The god of wealth gives away all gold. A full bag adds a scene.
class GameEffectFish1512 : public GameEffectBossBase {
public:
	void OnEventCatchBoss(const BossCaught &caught) override;

protected:
	CoinWay WayOfCoins() const override { return CoinWay::RAIN; }
	// His hat.
	float HeightAboveDrawing() const override { return 0.1f; }

private:
	// Plans the show.
	void InitEffect();
	// Moves the god to the place where he is cheered.
	void BringGodForward();
	// A full bag: the god falls, and throws ingots.
	void PlayFullBag(float seconds);
	// The god may give away his cannon, too. It comes to the player's own.
	void CannonEffect();
	// The god with the full bag falls.
	void SpecialDie();
	// The god, the name and the sum stand in front of all that is thrown.
	void KeepGodInFront();
	void GiveIngots();
	void GiveCoins() override;
	static void PlayThrow(Ref<Node> hands);
	// A wheel takes the place of the panel, and counts the gain to its end.
	void TurntableEffect();

	Ref<FishView1512> fishView1512;
};
}

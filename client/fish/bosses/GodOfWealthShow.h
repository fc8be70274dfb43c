#pragma once

#include "GameEffectBossBase.h"

namespace Rivu {
class FishView1512;

// The god of wealth gives away all gold. A full bag adds a scene.
class GameEffectFish1512 : public GameEffectBossBase {
public:
	// The god has no music of its own.
	void OnEventCatchBoss(Args args) override;
	void OnEventFishDie(Args args) override;

private:
	void InitEffect();
	void TakeGod();
	// A full bag: the god falls, and throws ingots.
	void PlayFullBag(float seconds);
	void CannonEffect();
	void SpecialDie();
	void KeepGodInFront();
	void GiveIngots();
	void ThrowGifts() override;
	static void PlayThrow(Ref<Node> hands);
	void TurntableEffect();

	Ref<FishView1512> fishView1512;
};
}

#pragma once

#include "GameEffectBossBase.h"

namespace Rivu {
class FishView1512;

// The god of wealth gives what he has. When his bag is full there is a scene more.
class GameEffectFish1512 : public GameEffectBossBase {
public:
	// He comes without a music of his own.
	void OnEventCatchBoss(Args args) override;
	void OnEventFishDie(Args args) override;

private:
	void InitEffect();
	void CannonEffect();
	void SpecialDie();
	void Behind(Ref<Node> part);
	void GiveIngots();
	void Give() override;
	static void ThrowWith(Ref<Node> hands);
	void TurntableEffect();

	Ref<FishView1512> fishView1512;
};
}

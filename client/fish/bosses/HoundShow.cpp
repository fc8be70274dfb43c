#include "HoundShow.h"

#include "client/View.h"

namespace Rivu {
void GameEffectFish1503::_ModelEffect()
{
	constexpr float LEAP_AT_SECONDS = 1.2f, LANDING_AT_SECONDS = 1.9f;
	Ref<Node> model = BeginTableRound();
	if(model && roundCounter() % 2 == 0) {
		// The hound comes from the other side, but stays on its feet.
		model->localEuler.z = 180;
		model->localScale.y *= -1;
	}
	ShrinkInBubble(model, 0.8f);

	// The leap is slow while the hound is in the air.
	auto setSpeed = [model](float speed) {
		if(!model)
			return;
		if(Ref<Animator> animator = model->FindFirst<Animator>())
			animator->speed = speed;
	};

	After(LEAP_AT_SECONDS, [setSpeed] { setSpeed(0.15f); });
	After(LANDING_AT_SECONDS, [this, setSpeed] {
		setSpeed(1.5f);
		constexpr bool IS_3D = true;
		Audio::PlayEffect("boss_1503_bark", IS_3D, node);
	});

	OnModelEffectFinish();
	PlayBossSound("_bonus");
}

REFLECT(GameEffectFish1503, GameEffectBossBase) {}
}

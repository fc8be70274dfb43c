/*
 * Varies some of the base's round steps: a new round cuts off the bonus sound of the one before,
 * and a burst adds to the counter without shaking the carrier.
 */
#include "DragonTurtleShow.h"

#include "client/View.h"
#include "client/fish/effects/GameEffectCounter.h"

namespace Rivu {
void GameEffectFish1506::_ModelEffect()
{
	BeginTableRound();

	// No later round would stop the last sound, so the last round plans it itself.
	if(roundCounter() == round()) {
		After(config().explodeTime + 2, [this] {
			if(counterGo)
				counterGo->DisappareEffect(0);
			Audio::StopEffect(BossSound("_bonus"));
		});
	}

	OnModelEffectFinish();
	if(roundCounter() > 1)
		Audio::StopEffect(BossSound("_bonus"));
	PlayBossSound("_bonus");
}

void GameEffectFish1506::_ExplodeEffect()
{
	ShakeStrongly();
	if(!counterGo)
		return;
	counterGo->AddEffect();
	counterGo->NumberAdd();
}

void GameEffectFish1506::_CarrierEffect(Vec2 at)
{
	constexpr float STEP_SECONDS = 0.6666667f, FLIGHT_SECONDS = 1;
	RaiseCarrier(at, {.waitSeconds = STEP_SECONDS, .growSeconds = STEP_SECONDS, .restSeconds = STEP_SECONDS});
	// Three steps of 2/3 second and the flight make 3 seconds.
	After(3 * STEP_SECONDS + FLIGHT_SECONDS, [this] { RemoveCarrier(); });
}

REFLECT(GameEffectFish1506, GameEffectBossBase) {}
}

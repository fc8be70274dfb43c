/*
 * Plays the marshal's show as effects timed from the start of each part: blows after his defeat,
 * ordinary rounds, and the extended round. The overrides queue their shakes, swings and coins with
 * After() and return at once, so the delays must fit the picture times in config(). A named event
 * from the picture removes its sender once roundCounter() has reached round().
 */
#include "MarshalShow.h"

#include "client/View.h"
#include "client/fish/effects/GameEffectFakeCoin.h"

namespace Rivu {
void GameEffectFish1527::OnEventBOSSEvent(const Text &moment, Ref<Node> sender)
{
	if(moment == "1527_jineng1_disappare" && roundCounter() == round())
		Destroy(sender);
}

void GameEffectFish1527::_DieEventRound()
{
	constexpr float BLOWS_AT_SECONDS[] = {1.4f, 2.7f};
	// The shake trails each blow, so blows at 1.4 and 2.7 s shake the table at 1.7 and 3 s.
	constexpr float HIT_AFTER_SECONDS = 0.3f;
	GameEffectBossBaseXiYou::_DieEventRound();
	if(!ComesToStage())
		return;
	After(BLOWS_AT_SECONDS[0], [this] { PutOnStage(GrowOnTablet(LoadStagePart("marshal_fights_back"))); });
	for(float blow : BLOWS_AT_SECONDS)
		After(blow + HIT_AFTER_SECONDS, [this] { ShakeStrongly(); });
}

void GameEffectFish1527::_ModelEffect()
{
	constexpr float STEPS_AT_SECONDS = 0.7f;
	constexpr float SWING_BEFORE_BURST_SECONDS = 1.2f;
	Ref<Node> model = BeginTableRound();
	After(STEPS_AT_SECONDS, [this] { Shake({.seconds = config().explodeTime, .strength = 0.05f}); });
	// The swing takes 1.1 s with its return, so the shake in CameraScaleEffect starts 0.1 s before
	// explodeTime.
	After(config().explodeTime - SWING_BEFORE_BURST_SECONDS, [this] { CameraScaleEffect(); });
	OnModelEffectFinish();
	PlayBossSound("_bonus");
	Run(&GameEffectFish1527::PlayFakeCoinOnModelPosition, model, 3);
}

Ref<Node> GameEffectFish1527::_ExtendModelEffect()
{
	constexpr float STEPS_AT_SECONDS = 1;
	// Both times hang on extendExplodeTime, so a changed burst moves the coins along: 8 s gives
	// 8.5 and 9.2 s.
	const float firstCoinsAt = config().extendExplodeTime + 0.5f, moreCoinsAt = config().extendExplodeTime + 1.2f;

	Ref<Node> model = GameEffectBossBaseXiYou::_ExtendModelEffect();
	After(STEPS_AT_SECONDS, [this] { Shake({.seconds = config().extendExplodeTime, .strength = 0.05f}); });
	After(config().extendRoundTime, [this] { Cheer(); });
	After(firstCoinsAt, [this] { GameEffectFakeCoin::PlayAveragePos(seatId(), {.columns = 4, .rows = 3, .stray = 100}); });
	After(moreCoinsAt, [this] {
		GameEffectFakeCoin::PlayFishPos(seatId(), {.radius = 6, .interval = 3});
		GameEffectFakeCoin::PlayAveragePos(seatId(), {.columns = 3, .rows = 2, .stray = 100});
	});
	Run(&GameEffectFish1527::PlayFakeCoinOnModelPosition, model, 1.5f);
	return model;
}

void GameEffectFish1527::CameraScaleEffect()
{
	constexpr float SWING_SECONDS = 1, RETURN_SECONDS = 0.1f;
	SwingTable({{.x = 2, .y = 2, .seconds = SWING_SECONDS}, {.x = 1, .y = 1, .seconds = RETURN_SECONDS}});
	After(SWING_SECONDS + RETURN_SECONDS, [this] { Shake({.seconds = 2, .strength = 0.1f}); });
}

REFLECT(GameEffectFish1527, GameEffectBossBaseXiYou) {}
}

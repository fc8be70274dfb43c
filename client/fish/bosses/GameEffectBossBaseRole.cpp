/*
 * Runs a boss's rounds as a chain of timed callbacks. _DieEventRound sets the moments for the
 * panel and the fight, and BeginFight plays the first round and lays the mask. OnModelEffectFinish
 * then picks what follows: a plain round, the greatest one or the end. The mask stays in
 * blackMaskGo from BeginFight until DisPlayBlackMask fades it.
 */
#include "GameEffectBossBaseRole.h"

#include "client/View.h"
#include "client/fish/effects/GameEffectFakeCoin.h"
#include "client/fish/table/Game.h"

using namespace std;

namespace Rivu {
void GameEffectBossBaseRole::OnEventCatchBoss(const BossCaught &caught)
{
	constexpr float BURST_AT_SECONDS = 1;
	constexpr float BURST_SECONDS = 2;
	// Once he is caught, later events are ignored. The second check below therefore tells whether
	// this very event has caught him.
	if(IsCaught())
		return;
	GameEffectBossBase::OnEventCatchBoss(caught);
	// What bursts over a neighbour's is as large as he is, see NeighboursBoss.
	if(IsCaught() && !ComesToStage() && !Game::IsOthersSeat(seatId()))
		After(BURST_AT_SECONDS, [=, this] { LoadPart("public_explode02_1", fishPos(), BURST_SECONDS); });
}

void GameEffectBossBaseRole::OnEventBossRound(const BossRound &answer)
{
	constexpr float GREATEST_ROUND_SECONDS = 5;
	if(IsGreatestRound(roundCounter()))
		CountRoundGain(answer, GREATEST_ROUND_SECONDS);
	else
		GameEffectBossBase::OnEventBossRound(answer);
}

void GameEffectBossBaseRole::_DieEventRound()
{
	constexpr float FIGHT_AT_SECONDS = 4;
	After(PANEL_AT_SECONDS, [this] {
		_CarrierBallPanel();
		PlayScreenEffect();
	});
	After(FIGHT_AT_SECONDS, [this] { BeginFight(); });
	CountFirstCoins();
}

void GameEffectBossBaseRole::OnModelEffectFinish()
{
	const float seconds = RoundSeconds();
	// The question is about the round to come. With round() and maxRound() both 5, a counter of 4
	// leads to the greatest round and 5 to the end. With round() 3 of 5, a counter of 3 ends the
	// show.
	if(IsGreatestRound(roundCounter() + 1))
		After(seconds, [this] { _ExtendModelEffect(); });
	else if(roundCounter() >= round())
		PlayEndEffectIn(seconds + 0.5f);
	else
		After(seconds, [this] { _ModelEffect(); });
	AwakenForNextRound(seconds);
}

void GameEffectBossBaseRole::PlayEndEffect(EndTimes times)
{
	DisPlayBlackMask();
	GameEffectBossBase::PlayEndEffect(times);
}

Ref<Node> GameEffectBossBaseRole::_ExtendModelEffect()
{
	Ref<Node> model = BeginRound({
		.picture = config().extendEffectPrefab,
		.burstAtSeconds = config().extendExplodeTime,
		.requestAtSeconds = config().extendExplodeTime + config().extendExplodeFishDieDelayTime,
	});
	After(config().extendRoundTime, [this] { DisPlayBlackMask(); });
	// Called as the round begins: it only sets what comes after RoundSeconds().
	OnModelEffectFinish();
	PlayBossSound("_bonus_last");
	return model;
}

void GameEffectBossBaseRole::PlayBlackMask() { blackMaskGo = Darken("boss_mask_alpha"); }
void GameEffectBossBaseRole::DisPlayBlackMask() { FadeMask(blackMaskGo, "boss_awake_mask_alpha_disappare"); }

void GameEffectBossBaseRole::BeginFight()
{
	_ModelEffect();
	_CounterEffect();
	PlayBlackMask();
	music.BeginFight();
}

Routine GameEffectBossBaseRole::PlayFakeCoinOnModelPosition(Ref<Node> model, float seconds)
{
	constexpr float DELAY_SECONDS = 0.3f, INTERVAL_SECONDS = 0.15f;
	Ref<GameEffectPositionNode> marker = model ? model->FindFirst<GameEffectPositionNode>(WITH_HIDDEN) : nullptr;
	co_await Seconds(DELAY_SECONDS);
	// The marker is tested before each coin, so a missing one ends the loop. One second gives 7
	// coins, and the first delay is not taken from it.
	for(; seconds > 0 && marker; seconds -= INTERVAL_SECONDS) {
		GameEffectFakeCoin::PlayRandomPosSingle(seatId(), node->ToLocal(marker->node->WorldPos()).Flat(), 0);
		co_await Seconds(INTERVAL_SECONDS);
	}
}

REFLECT(GameEffectPositionNode, Component) {}
REFLECT(GameEffectBossBaseRole, GameEffectBossBase) {}
}

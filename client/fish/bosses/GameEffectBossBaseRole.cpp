#include "GameEffectBossBaseRole.h"

#include "GameEffectFakeCoin.h"
#include "ScoreEffects.h"
#include "View.h"

using namespace std;

namespace Rivu {
void GameEffectBossBaseRole::OnEventCatchBoss(Args args)
{
	if(isCaught)
		return;
	GameEffectBossBase::OnEventCatchBoss(args);
	if(isCaught)
		After(1, [this] { LoadPart("public_explode02_1", "explodeGo", fishPos, 2); });
}

void GameEffectBossBaseRole::BeginFight()
{
	_ModelEffect();
	_CounterEffect();
	PlayBlackMask();
	SwitchMusic(fightMusic);
}

void GameEffectBossBaseRole::_DieEventRound()
{
	After(1.8f, [this] {
		_CarrierBallPanel();
		PlayScreenEffect();
	});
	After(4, [this] { BeginFight(); });
	CountFirstCoins();
}

void GameEffectBossBaseRole::PlayBlackMask() { blackMaskGo = Darken("boss_mask_alpha"); }
void GameEffectBossBaseRole::DisPlayBlackMask() { FadeMask(blackMaskGo, "boss_awake_mask_alpha_disappare"); }

void GameEffectBossBaseRole::OnModelEffectFinish()
{
	float t = (roundCounter >= maxRound && IsFull() ? extendRoundTime : roundTime) + (IsAwakeRound() ? awakeRaiseTime : 0);
	if(roundCounter == maxRound - 1 && IsFull())
		After(t, [this] { _ExtendModelEffect(); });
	else if(roundCounter >= round)
		EndWithGold(roundCounter >= maxRound && IsFull() ? extendExplodeTime : explodeTime, t + 0.5f);
	else
		After(t, [this] { _ModelEffect(); });
	AwakeAfter(t);
}

Ref<Node> GameEffectBossBaseRole::_ExtendModelEffect()
{
	Ref<Node> model = PlayRound(extendEffectPrefab, extendExplodeTime, extendExplodeTime + extendExplodeFishDieDelayTime);
	After(extendRoundTime, [this] { DisPlayBlackMask(); });
	OnModelEffectFinish();
	PlayBossSound("_bonus_last");
	return model;
}

void GameEffectBossBaseRole::_CaleExplodeFish()
{
	BringPanelBack();
	if(IsOwn())
		NetSender::BossExplode(fishId, FishesAround({}, 10, 2), roundCounter == maxRound ? extendRoundTime : roundTime, seatId);
}

void GameEffectBossBaseRole::OnEventBossRound(Args args)
{
	ShowRound(args, roundCounter == maxRound && IsFull() ? 5 : IsAwakeRound() ? 4 : 2);
}

void GameEffectBossBaseRole::PlayEndEffect()
{
	DisPlayBlackMask();
	GameEffectBossBase::PlayEndEffect();
}

Routine GameEffectBossBaseRole::PlayFakeCoinOnModelPosition(Ref<Node> model, float seconds)
{
	constexpr float STEP = 0.15f;
	Ref<GameEffectPositionNode> marker = model ? model->FindFirst<GameEffectPositionNode>(true) : nullptr;
	co_await Seconds(0.3f);
	for(; seconds > 0 && marker; seconds -= STEP) {
		Vec3 at = node->ToLocal(marker->node->WorldPos());
		GameEffectFakeCoin::PlayRandomPosSingle(seatId, {at.x, at.y}, 0, false, true);
		co_await Seconds(STEP);
	}
}

void GameEffectBossBaseXiYou::Init()
{
	GameEffectBossBaseRole::Init();
	fightMusic = "xiyou_boss_event_start";
	fightEndMusic = "xiyou_boss_event_end";
	fightMusicAwake = "xiyou_boss_event_start_awake";
	fightEndMusicAwake = "xiyou_boss_event_end_awake";
	bigWinDelayTime = 1;
	After(2, [this] { PlaySound("swim_" + to_string(fishResId)); });
}

REFLECT(GameEffectBossBaseRole, GameEffectBossBase) {}
REFLECT(GameEffectBossBaseXiYou, GameEffectBossBaseRole) {}
}

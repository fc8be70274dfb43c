#include "GameEffectBossBaseRole.h"

#include "GameEffectFakeCoin.h"
#include "PictureEffects.h"
#include "ScoreEffects.h"
#include "Tween.h"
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
	CountFall();
}

void GameEffectBossBaseRole::PlayBlackMask() { blackMaskGo = Darken("boss_mask_alpha"); }
void GameEffectBossBaseRole::DisPlayBlackMask() { Lighten(blackMaskGo, "boss_awake_mask_alpha_disappare"); }

void GameEffectBossBaseRole::OnModelEffectFinish()
{
	float t = (roundCounter >= maxRound && IsFull() ? extendRoundTime : roundTime) + (IsAwakeRound() ? awakeRaiseTime : 0);
	if(roundCounter == maxRound - 1 && IsFull())
		After(t, [this] { _ExtendModelEffect(); });
	else if(roundCounter >= round)
		EndAfter(roundCounter >= maxRound && IsFull() ? extendExplodeTime : explodeTime, t + 0.5f);
	else
		After(t, [this] { _ModelEffect(); });
	if(awakeRound != roundCounter + 1 || round < awakeRound)
		return;
	isAwake = true;
	After(t, [this] { PlayAwakeEffect(); });
}

Ref<Node> GameEffectBossBaseRole::_ExtendModelEffect()
{
	Ref<Node> model = PlayRound(extendEffectPrefab, extendExplodeTime, extendExplodeTime + extendExplodeFishDieDelayTime);
	After(extendRoundTime, [this] { DisPlayBlackMask(); });
	OnModelEffectFinish();
	Sound("_bonus_last");
	return model;
}

void GameEffectBossBaseRole::_CaleExplodeFish()
{
	BringPanelBack();
	if(IsOurs())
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
	Ref<GameEffectPositionNode> marker = model ? model->First<GameEffectPositionNode>(true) : nullptr;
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

void GameEffectFish1526::OnEventCatchBoss(Args args)
{
	if(!Accept(args))
		return;
	--round;
	maxRound = 0;
	Fall();
	PlayEffect();
	DealMusic();
}

void GameEffectFish1526::DealMusic()
{
	Sound("_bonus");
	After(2, [this] { SwitchMusic(fightMusic); });
}

void GameEffectFish1526::PlayEffect()
{
	constexpr float BEGIN = 3;
	After(BEGIN, [this] {
		PlayBlackMask();
		Enter(LoadPart("ali_jineng", "modelGo"));
		Sound("_bonus");
	});
	for(float moment : {explodeTime1, explodeTime2, explodeTime3, explodeTime4})
		After(BEGIN + moment, [this] { PlayFakeCoinEffect(); });
	After(12.25f, [this] { LoadBurst("ali_quntibaozha", 6); });
	After(1.8f, [this] { _CarrierBallPanel(); });
	CountAhead(BEGIN + 0.4f, BEGIN + explodeTime5 + 2, 0.45f);
	After(BEGIN + explodeTime5, [this] { _CaleExplodeFish(); });
	EndIn(21);
}

void GameEffectFish1526::PlayFakeCoinEffect()
{
	GameEffectFakeCoin::PlayFishPos(seatId, 6, 2, false, false);
	Shake(0.7f, 0.06f);
}

void GameEffectFish1527::_ModelEffect()
{
	Ref<Node> model = PlayRound(effectPrefab, explodeTime, explodeTime + explodeFishDieDelayTime);
	After(0.7f, [this] { Shake(explodeTime, 0.05f); });
	After(explodeTime - 1.2f, [this] { CameraScaleEffect(); });
	OnModelEffectFinish();
	Sound("_bonus");
	Run(&GameEffectFish1527::PlayFakeCoinOnModelPosition, model, 3);
}

void GameEffectFish1527::CameraScaleEffect()
{
	Swing({{2, 2, 1}, {1, 1, 0.1f}});
	After(1.1f, [this] { Shake(2, 0.1f); });
}

Ref<Node> GameEffectFish1527::_ExtendModelEffect()
{
	Ref<Node> model = GameEffectBossBaseXiYou::_ExtendModelEffect();
	After(1, [this] { Shake(extendExplodeTime, 0.05f); });
	After(extendRoundTime, [this] { Cheer(); });
	After(extendExplodeTime + 0.5f, [this] { GameEffectFakeCoin::PlayAveragePos(seatId, 4, 3, 100, false, true); });
	After(extendExplodeTime + 1.2f, [this] {
		GameEffectFakeCoin::PlayFishPos(seatId, 6, 3, false, false);
		GameEffectFakeCoin::PlayAveragePos(seatId, 3, 2, 100, false, false);
	});
	Run(&GameEffectFish1527::PlayFakeCoinOnModelPosition, model, 1.5f);
	return model;
}

void GameEffectFish1527::OnEventBOSSEvent(const Text &what, Ref<Node> sender)
{
	if(what == "1527_jineng1_disappare" && roundCounter == round)
		Destroy(sender);
}

void GameEffectFish1528::_DieEventRound()
{
	CountFall();
	After(1.5f, [this] { GetUp(); });
	After(1.8f, [this] { _CarrierBallPanel(); });
	After(6, [this] {
		// He is there in all rounds.
		onStage = nullptr;
		BeginFight();
	});
	lianhuaEffect = LoadPart("nezha_lianhua", "lianhuaEffect", fishPos);
	if(!lianhuaEffect)
		return;
	KeepWithin(lianhuaEffect);
	lianhuaEffect->localScale = {0, 0, 1};
	RunAction(lianhuaEffect, Sequence({DelayTime(2), ScaleTo(1, 1, 1, 1), DelayTime(0.3f), CallFunc({this, [this] { Sound("_carrier"); }}),
		MoveTo(1, Vec3{0, -120, 0})->Ease(EaseType::CubicOut), CallFunc({this, [this] { PlayScreenEffect(); }})}));
	After(3.5f, [this] {
		Sound("_move");
		// Before the table's own begins again.
		SwitchMusic(fightMusic);
		// His head is never cut: he is seen when he has come down to himself.
		constexpr float UNSEEN = 1.1f, FADES = 0.3f;
		modelEffect = Enter(LoadPart("fish_nezha_model", "modelEffect", {0, 600}), UNSEEN + FADES);
		if(!modelEffect)
			return;
		KeepWithin(modelEffect);
		modelEffect->GetOrAdd<CanvasGroup>()->alpha = 0;
		RunAction(modelEffect, Sequence({DelayTime(UNSEEN), GAction::CanvasGroupAlphaFadeTo(FADES, 1)}));
		Tween::MoveY(modelEffect, 0, 2)->Ease(EaseType::SineOut);
		modelAnimator = modelEffect->First<Animator>();
	});
	LoadPart("drop_ray", "drop_ray", fishPos, 3);
}

// In front of all that the round has brought.
void GameEffectFish1528::Move(const char *state)
{
	if(modelEffect)
		modelEffect->ToLast();
	if(modelAnimator)
		modelAnimator->CrossFade(state, 0.3f);
}

void GameEffectFish1528::_ModelEffect()
{
	GameEffectBossBaseXiYou::_ModelEffect();
	Move("Jineng1");
	CameraScaleEffect();
	WaveEffect();
}

void GameEffectFish1528::CameraScaleEffect()
{
	Swing({{0.9f, 0.9f, 0.8f}, {2, 2, 1.1f}, {1, 1, 0.1f}});
	After(2, [this] { Shake(2, 0.15f); });
}

void GameEffectFish1528::CameraScaleEffect2()
{
	Swing({{2, 1.6f, 2.3f}, {1, 1, 0.1f}});
	After(2.4f, [this] { Shake(3, 0.15f); });
}

// Twelve waves of fire, one after the other, all around.
void GameEffectFish1528::WaveEffect()
{
	constexpr int WAVES = 12;
	if(!waveEffect) {
		waveEffect = NewNode("wave", node);
		KeepWithin(waveEffect);
		for(int i = 0; i < WAVES; ++i)
			if(Ref<EffectDelay> wave = Asset::LoadPrefab<EffectDelay>(waveEffect, "effect", "nezha_jineng01_chongjibo")) {
				wave->delayTime = 2 + 0.09f * float(i);
				wave->node->localEuler.z = -30 * float(i);
			}
	}
	waveEffect->SetActive(false);
	waveEffect->SetActive(true);
	After(5, [this] { waveEffect->SetActive(false); });
}

Ref<Node> GameEffectFish1528::_ExtendModelEffect()
{
	Ref<Node> model = GameEffectBossBaseXiYou::_ExtendModelEffect();
	Move("Jineng2");
	CameraScaleEffect2();
	return model;
}

void GameEffectFish1528::PlayEndEffect()
{
	GameEffectBossBaseXiYou::PlayEndEffect();
	for(Ref<Node> part : {modelEffect, lianhuaEffect})
		if(part)
			Fade(part, 0, 0.5f);
}

void GameEffectFish1528::OnEventBulletTime(const Text &what, Ref<Animator> animator)
{
	if(what != "skill_01_bullet_end")
		return;
	animator->speed = 1;
	LoadBurst("nezha_jineng01", 4);
}

void GameEffectFish1528::OnEventBOSSEvent(const Text &what, Ref<Node> sender)
{
	if(what != "boss_nezha_jineng01_finish" || roundCounter != round)
		return;
	Destroy(sender);
	if(lianhuaEffect)
		Destroy(lianhuaEffect);
}

void GameEffectFish1529::_ModelEffect()
{
	if(Ref<Node> model = PlayRound(effectPrefab, explodeTime, explodeTime + explodeFishDieDelayTime))
		model->localScale.x = roundCounter % 2 ? -1 : 1;
	CameraScaleEffect();
	OnModelEffectFinish();
	Sound("_bonus");
}

void GameEffectFish1529::CameraScaleEffect()
{
	After(0.5f, [this] { Swing({{1.1f, 1.1f, 1.2f}, {1, 1, 0.8f}, {2, 2, 0.9f}, {1, 1, 0.1f}}); });
	After(3.5f, [this] { Shake(2, 0.1f); });
}

Ref<Node> GameEffectFish1529::_ExtendModelEffect()
{
	constexpr float BURST = 5, GONE = 12;
	Ref<Node> model = PlayRound(extendEffectPrefab, BURST, BURST);
	After(BURST, [this] { Shake(4, 0.05f); });
	After(BURST + 0.4f, [this] { GameEffectFakeCoin::PlayFishPos(seatId, 6, 2, false, true); });
	After(BURST + 1.4f, [this] {
		GameEffectFakeCoin::PlayFishPos(seatId, 6, 2, false, false);
		GameEffectFakeCoin::PlayAveragePos(seatId, 4, 3, 100, false, false);
	});
	After(GONE, [this] {
		DisPlayBlackMask();
		Cheer();
	});
	OnModelEffectFinish();
	Sound("_bonus_last");
	return model;
}

// Without a mask: it is dark already.
void GameEffectFish1529::PlayAwakeEffect()
{
	EventCenter::Trigger("boss_awake", {fishId});
	After(0.5f, [this] { SwitchMusic(fightMusicAwake); });
	After(0.7f, [this] { PlayScreenEffect(); });
}

REFLECT(GameEffectBossBaseRole, GameEffectBossBase) {}
REFLECT(GameEffectBossBaseXiYou, GameEffectBossBaseRole) {}
REFLECT(GameEffectFish1526, GameEffectBossBaseXiYou) {}
REFLECT(GameEffectFish1527, GameEffectBossBaseXiYou) {}
REFLECT(GameEffectFish1528, GameEffectBossBaseXiYou) {}
REFLECT(GameEffectFish1529, GameEffectBossBaseXiYou) {}
}

#include "PrinceShow.h"

#include "client/View.h"
#include "client/rendering/EffectDelay.h"
#include "client/rewards/PayingBoss.h"
#include "engine/anim/Tween.h"

namespace Rivu {
void GameEffectFish1528::OnEventBulletTime(const Text &moment, Ref<Animator> animator)
{
	if(moment != "skill_01_bullet_end")
		return;
	animator->speed = 1;
	LoadBurst("nezha_jineng01", 4);
}

void GameEffectFish1528::OnEventBOSSEvent(const Text &moment, Ref<Node> sender)
{
	if(moment != "boss_nezha_jineng01_finish" || roundCounter() != round())
		return;
	Destroy(sender);
	if(lianhuaEffect)
		Destroy(lianhuaEffect);
}

void GameEffectFish1528::_DieEventRound()
{
	constexpr float LOTUS_AT_SECONDS = 3.3f, DESCENT_AT_SECONDS = 3.5f;
	constexpr float FIGHT_AT_SECONDS = 6, FIRST_GAIN_AT_SECONDS = 10;
	CountFirstCoins(FIRST_GAIN_AT_SECONDS);
	After(PANEL_AT_SECONDS, [this] { _CarrierBallPanel(); });
	After(LOTUS_AT_SECONDS, [this] {
		PlayBossSound("_carrier");
		ShowLand();
		lianhuaEffect = LoadStagePart("nezha_lianhua");
		if(lianhuaEffect)
			LayBehindBoss(lianhuaEffect);
	});
	After(DESCENT_AT_SECONDS, [this] { Descend(); });
	After(FIGHT_AT_SECONDS, [this] {
		// The prince plays all rounds.
		KeepPartOnStage();
		BeginFight();
	});
}

void GameEffectFish1528::_ModelEffect()
{
	constexpr int ACT_COUNT = 4;
	GameEffectBossBaseXiYou::_ModelEffect();
	if(lianhuaEffect)
		lianhuaEffect->Find("flower/light")->GetOrAdd<CanvasGroup>()->alpha = float(roundCounter()) / float(round());
	const int act = (roundCounter() - 1) % ACT_COUNT + 1;
	if(Ref<Node> things = partOnStage() ? partOnStage()->Find(std::to_string(act)) : nullptr)
		things->SetActive(true);
	// The fire is loaded before the prince moves to the front: none of it crosses his face.
	if(act == ACT_COUNT)
		WaveEffect();
	Move("Jineng1");
	CameraScaleEffect();
}

Ref<Node> GameEffectFish1528::_ExtendModelEffect()
{
	Ref<Node> model = GameEffectBossBaseXiYou::_ExtendModelEffect();
	Move("Jineng2");
	CameraScaleEffect2();
	return model;
}

void GameEffectFish1528::PlayEndEffect(EndTimes times)
{
	GameEffectBossBaseXiYou::PlayEndEffect(times);
	if(modelEffect)
		Destroy(modelEffect);
	if(Ref<Node> winner = partOnStage() ? partOnStage()->Find("giant/him") : nullptr; winner && !IsInBubble())
		PayingBoss::SetPicture(winner, "prince-wins", fishResId());
}

void GameEffectFish1528::Descend()
{
	// The fallen prince stays until this one is wholly in sight. A flash hides the change.
	constexpr float HIDDEN_SECONDS = 1.7f, FADE_SECONDS = 0.1f, DESCENT_SECONDS = 2, HEIGHT = 600;
	PlayBossSound("_move");
	PlayScreenEffect();
	// The fight music has to start before the table's own begins again.
	music.BeginFight();
	modelEffect = PutOnStage(GrowOnTablet(ShrinkInBubble(LoadStagePart("fish_nezha_model"), 0.84f)), HIDDEN_SECONDS + FADE_SECONDS);
	if(!modelEffect)
		return;
	modelAnimator = modelEffect->FindFirst<Animator>();
	modelEffect->GetOrAdd<CanvasGroup>()->alpha = 0;
	RunAction(modelEffect, Sequence({DelayTime(HIDDEN_SECONDS), CanvasGroupAlphaFadeTo(FADE_SECONDS, 1)}));
	const float landing = modelEffect->localPos.y;
	modelEffect->localPos.y = landing + HEIGHT;
	Tween::MoveY(modelEffect, landing, DESCENT_SECONDS)->Ease(EaseType::SineOut);
}

// Plays a movement of the prince, in front of everything that the round has loaded. He strikes to the right and to the left in turn.
void GameEffectFish1528::Move(const char *state)
{
	// What bursts shines behind his lotus, which would be white in that light.
	if(lianhuaEffect) {
		lianhuaEffect->ToLast();
		KeepPanelInFront();
	}
	if(modelEffect) {
		modelEffect->ToLast();
		modelEffect->localScale.x = std::abs(modelEffect->localScale.x) * (roundCounter() % 2 ? 1 : -1);
	}
	if(modelAnimator)
		modelAnimator->CrossFade(state, 0.3f);
}

void GameEffectFish1528::CameraScaleEffect()
{
	// The prince lands when the table has stopped swinging.
	constexpr float LANDING_AT_SECONDS = 2;
	SwingTable({
		{.x = 0.9f, .y = 0.9f, .seconds = 0.8f},
		{.x = 2, .y = 2, .seconds = 1.1f},
		{.x = 1, .y = 1, .seconds = 0.1f},
	});
	After(LANDING_AT_SECONDS, [this] { Shake({.seconds = 2, .strength = 0.15f}); });
}

void GameEffectFish1528::CameraScaleEffect2()
{
	constexpr float SWING_SECONDS = 2.3f, RETURN_SECONDS = 0.1f;
	SwingTable({{.x = 2, .y = 1.6f, .seconds = SWING_SECONDS}, {.x = 1, .y = 1, .seconds = RETURN_SECONDS}});
	After(SWING_SECONDS + RETURN_SECONDS, [this] { Shake({.seconds = 3, .strength = 0.15f}); });
}

// Twelve waves of fire, one after the other, from his left over him to his right: below stands the panel.
void GameEffectFish1528::WaveEffect()
{
	constexpr int WAVE_COUNT = 12;
	constexpr float ARC = 190;
	constexpr float DELAY_SECONDS = 2;
	constexpr float INTERVAL_SECONDS = 0.09f;
	constexpr float BURNT_OUT_AT_SECONDS = 5;

	if(!waveEffect) {
		waveEffect = NewNode("wave", node);
		FitToStage(waveEffect);
		for(int i = 0; i < WAVE_COUNT; ++i) {
			if(Ref<EffectDelay> wave = Asset::LoadPrefab<EffectDelay>(waveEffect, "effect", "nezha_jineng01_chongjibo")) {
				wave->delayTime = DELAY_SECONDS + INTERVAL_SECONDS * float(i);
				wave->node->localEuler.z = ARC / 2 - ARC * float(i) / (WAVE_COUNT - 1);
			}
		}
	}

	Restart(waveEffect);
	After(BURNT_OUT_AT_SECONDS, [this] { waveEffect->SetActive(false); });
}

REFLECT(GameEffectFish1528, GameEffectBossBaseXiYou) {}
}

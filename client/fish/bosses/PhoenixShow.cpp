#include "PhoenixShow.h"

#include "client/View.h"
#include "client/fish/table/Game.h"
#include "client/tables/Weapons.h"
#include "client/ui/widgets/RollingNumber.h"
#include "engine/anim/ParticleSystem.h"
#include "engine/core/Random.h"

using namespace std;

namespace Rivu {
void GameEffectFish1501::OnEventCatchBoss(const BossCaught &caught)
{
	if(!BeginIfCaught(caught))
		return;
	PlayLastHit();
	InitData();
	PlayEffect();
}

void GameEffectFish1501::_CarrierBallPanel()
{
	GameEffectBossBase::_CarrierBallPanel();
	if(!carrierBallPanel)
		return;
	gainText = carrierBallPanel->FindFirst<RollingNumber>(WITH_HIDDEN);
	gainTextMask = carrierBallPanel->Find("mask");
	if(gainTextMask)
		gainTextMask->SetActive(false);
}

void GameEffectFish1501::_CaleExplodeFish()
{
	if(ReportsHits())
		NetSender::PloenixExplode(fishId, FishesIn({.radius = 10, .interval = 2}), seatId);
}

void GameEffectFish1501::InitData()
{
	weaponMultiple = max(Config::weapons.Get(catchWeaponId(), &Config::Weapon::multiple), 1);
	totalScore = max(gain / weaponMultiple, int64_t(1));
}

void GameEffectFish1501::PlayEffect()
{
	constexpr float CARRIER_AT_SECONDS = 1.5f;
	constexpr float PHOENIX_AT_SECONDS = 4;
	constexpr float GLOW_AT_SECONDS = 5.5f;
	constexpr float COMBO_AT_SECONDS = 7;

	After(CARRIER_AT_SECONDS, [this] {
		_CarrierEffect(BOSS_PLACE);
		_CarrierBallPanel();
	});
	After(PHOENIX_AT_SECONDS, [this] { PutOnStage(ShrinkInBubble(Burst("effect_explode_fh"), 0.6f), 1.5f); });
	After(GLOW_AT_SECONDS, [this] {
		PlayScreenEffect();
		Shake({.seconds = 2, .strength = 0.08f});
		RemoveCarrier();
	});
	After(COMBO_AT_SECONDS, [this] { PlayComboEffect(); });
}

void GameEffectFish1501::PlayFinalEffect()
{
	constexpr float LAST_BLOW_AT_SECONDS = 2;
	constexpr float BURST_AT_SECONDS = 3.5f;
	constexpr float FULL_SUM_AT_SECONDS = 5;
	constexpr float LANDING_AT_SECONDS = 6.2f;
	constexpr float CHEER_AT_SECONDS = 7;
	constexpr float FIGHT_OVER_AT_SECONDS = 8.5f;
	constexpr float FADE_AT_SECONDS = 10;
	const float bigWinAt = Game::IsOthersSeat(seatId) ? 9.5f : 13;

	ShrinkInBubble(LoadBehindCounter("effect_explode_fh01", 7), 0.45f);
	HidePhoenix({.wait = 1.8f, .seconds = 2.8f});
	After(LAST_BLOW_AT_SECONDS, [this] {
		Shake({.seconds = 4, .strength = 0.1f});
		if(comboEffect)
			Destroy(comboEffect->node);
	});
	After(BURST_AT_SECONDS, [this] { _CaleExplodeFish(); });
	After(FULL_SUM_AT_SECONDS, [this] {
		curScore = totalScore;
		SetGainRollingNumber();
	});
	After(LANDING_AT_SECONDS, [this] { LandPhoenix(); });
	After(CHEER_AT_SECONDS, [this] { CheerPhoenix(); });

	After(FIGHT_OVER_AT_SECONDS, [this] {
		_PanelRecovery();
		BGMusicEnd();
		AnnounceEnd();
	});
	After(FADE_AT_SECONDS, [this] {
		DisPlayScreenEffect();
		if(ComboPanel)
			FadeAndRemove(ComboPanel, {.seconds = 0.3f});
	});

	ExpectBigWinIn(bigWinAt);
	After(bigWinAt - 1, [this] {
		if(gainText)
			gainText->Pulse(1);
	});
	After(bigWinAt, [this] {
		BigWin(carrierBallPanel);
		Destroy(node, 1);
	});
}

void GameEffectFish1501::PlaySmallExplodeEffect()
{
	constexpr int AT_ANY_ANGLE = 1;
	constexpr float FLIGHT_SECONDS = 1.5f;
	Audio::StopEffect("boss_1501_bonus_single");
	PlaySound("boss_1501_bonus");
	const int variant = Random::Range(1, 4);
	Ref<Node> flight = LoadBehindCounter("effect_prefab_fh00_" + to_string(variant), FLIGHT_SECONDS);
	if(flight && variant == AT_ANY_ANGLE)
		flight->localEuler.z = float(Random::Range(0, 360));
	HidePhoenix({.wait = 0.25f, .seconds = 0.45f});
	After(FLIGHT_SECONDS, [this] { LoadBehindCounter("effect_explode_fh00_1", 3); });
}

Ref<Node> GameEffectFish1501::LoadBehindCounter(const Text &name, float seconds)
{
	Ref<Node> part = LoadStagePart(name, seconds);
	if(ComboPanel)
		ComboPanel->ToLast();
	return part;
}

void GameEffectFish1501::CheerPhoenix()
{
	constexpr Vec2 BESIDE_BOSS{330, 130};
	constexpr float MOVE_SECONDS = 0.4f;
	constexpr float PANEL_SCALE = 0.7f;
	KeepPartOnStage();
	PutOnStage(circlingPhoenix);
	Cheer();
	if(!ComboPanel)
		return;
	// The counter moves to the side.
	ComboPanel->ToLast();
	RunAction(ComboPanel, Spawn({MoveTo(MOVE_SECONDS, BESIDE_BOSS), ScaleTo(MOVE_SECONDS, PANEL_SCALE)}));
}

void GameEffectFish1501::HidePhoenix(Absence absence)
{
	constexpr float FADE_SECONDS = 0.2f;
	Ref<Node> bird = circlingPhoenix ? circlingPhoenix->Find("bird") : nullptr;
	if(!bird)
		return;

	bird->GetOrAdd<CanvasGroup>();
	RunAction(bird,
		Sequence({
			DelayTime(absence.wait),
			CanvasGroupAlphaFadeTo(FADE_SECONDS, 0),
			DelayTime(absence.seconds),
			CanvasGroupAlphaFadeTo(FADE_SECONDS, 1),
		}));
}

void GameEffectFish1501::LandPhoenix()
{
	constexpr float FLIGHT_SECONDS = 0.7f, SHRINK_SECONDS = 0.2f;
	constexpr float LANDED_SCALE = 0.7f;
	Ref<Node> bird = circlingPhoenix ? circlingPhoenix->Find("bird") : nullptr;
	if(!bird)
		return;
	RunAction(bird, Spawn({MoveTo(FLIGHT_SECONDS, BOSS_PLACE), ScaleTo(SHRINK_SECONDS, LANDED_SCALE)}));
}

REFLECT(GameEffectFish1501, GameEffectBossBase) {}
}

/*
 * Replaces or extends the common banner for single bosses by overriding _BossComingEffect, which
 * the base calls once the table has room. Most entrances go through PlayEntrance, which also times
 * the end of the node. The whirling shell and the Sea Beast's scene manage that end themselves,
 * one on a BossMoment, the other by a timer or the "boss_cg_end" event that GameEffectMotion
 * sends.
 */
#include "BossEntrances.h"

#include "client/View.h"
#include "client/core/FishKind.h"
#include "client/fish/effects/TableShake.h"
#include "client/fish/effects/WinPresentation.h"
#include "client/fish/table/Game.h"
#include "client/fish/table/Position.h"

using namespace std;

namespace Rivu {
namespace {
	constexpr const char *ROAR_SOUND = "boss_bg_1601";
}

void GameEffectEnter1501::_BossComingEffect()
{
	if(PlayEntrance("phoenix_chuchang"))
		PlayEnterSound();
}

void GameEffectEnter1502::_BossComingEffect() { PlayEntrance("effect_chuchang_mry01"); }

void GameEffectEnter1506::OnMoment(const BossMoment &moment)
{
	// Moments of other models arrive here too and must not burst this shell.
	if(moment.model == modelGo)
		ExplodeEffect();
}

void GameEffectEnter1506::SetFrozen(bool isFrozen)
{
	if(modelAnimator)
		modelAnimator->speed = isFrozen ? 0 : 1;
	if(night)
		night->SetActive(!isFrozen);
}

void GameEffectEnter1506::_BossComingEffect()
{
	modelGo = Load("e_longguixuanzhuan_001");
	if(!modelGo) {
		Log::Warning("modelGo == null: 1506");
		return Destroy(node);
	}

	// No timer is set for the node here: a freeze can stretch the whirl, so ExplodeEffect ends it.
	TakeTable(modelGo);
	Ref<Node> upright = modelGo->Find("upright");
	GrowOnTablet(upright);
	modelAnimator = modelGo->FindFirst<Animator>();
	// The show may begin during a freeze, whose event has then already passed, so the frozen state
	// is applied by hand.
	if(Game::clock.IsFrozen())
		OnFreeze();
	// The second half turn undoes the first for the upright part, which moves to the other side
	// but is not upside down.
	if(Position::IsTurned()) {
		modelGo->localEuler.z = 180;
		if(upright)
			upright->localEuler.z = 180;
	}
	PlayEnterSound();
}

void GameEffectEnter1506::ExplodeEffect()
{
	constexpr float BURST_SECONDS = 3;
	Destroy(modelGo);
	Destroy(night);
	// The node outlives the shell by three seconds because the burst is loaded under it.
	Destroy(node, BURST_SECONDS);
	if(Ref<Node> burst = Load("public_baozha01", Position::Percent2ValueUI(0.15f, 0)))
		WinPresentation::LayBelowBosses(burst);
	else
		Log::Warning("explodeGo == null: 1506");
}

void GameEffectEnter1508::_BossComingEffect()
{
	constexpr float ROAR_AT_SECONDS = 4.18f;
	PlayEntrance("fish_hl_enterEffect");
	After(ROAR_AT_SECONDS, [this] {
		TableShake::Shake({.seconds = 2.8f, .strength = 0.02f});
		// The rings of his roar pass behind him and his name.
		if(Ref<Node> roar = Load("effect_longhou_lv"))
			roar->SetSiblingIndex(1);
	});
	PlayEnterSound();
}

void GameEffectEnter1601::PlayWithin(float seconds)
{
	SetFish(0, FishKind::SEA_BEAST);
	// The deadline must be set before the first try, since the retries compare the game time with
	// it.
	latestStartTime = Time::GameTime() + double(seconds);
	AnnounceWhenFree();
}

// The scene has ended, or the player has skipped it.
void GameEffectEnter1601::OnCGEnd() { Destroy(node); }

void GameEffectEnter1601::OnDisable()
{
	// A show dropped while it was waiting has not paused the music, so it must not resume it
	// either.
	if(hasBegun) {
		Audio::StopEffect(ROAR_SOUND);
		Audio::ContinueMusic();
	}
	GameEffectEnter::OnDisable();
}

void GameEffectEnter1601::_BossComingEffect()
{
	constexpr float SCENE_AT_SECONDS = 2.7f;
	hasBegun = true;
	// Only the banner is taken from the base: its _BossComingEffect would also destroy the node
	// when the banner ends, before the scene is over.
	ShowBanner();
	After(SCENE_AT_SECONDS, [this] { PlayScene(); });
	Audio::PauseMusic();
}

void GameEffectEnter1601::PlayScene()
{
	constexpr float SCENE_SECONDS = 21;
	// The plunge ends when he rises at the table.
	constexpr float SPEED = 0.82f;
	Ref<Node> scene = Asset::LoadPrefab(nullptr, "effect", "c_chuchang_qilinBOSS");
	if(!scene)
		return Destroy(node);
	scene->Get<Animator>()->speed = SPEED;
	// The scene has no parent, so the node's timer would not remove it.
	Destroy(scene, SCENE_SECONDS);
	Destroy(node, SCENE_SECONDS);
	Audio::PlayEffect(ROAR_SOUND);
}

void GameEffectMotion::OnClickSkip()
{
	// The waiting GameEffectEnter1601 hears this and destroys its node, which brings the music
	// back.
	EventCenter::Trigger("boss_cg_end");
	Destroy(node);
}

REFLECT(GameEffectEnter1501, GameEffectEnter) {}
REFLECT(GameEffectEnter1502, GameEffectEnter) {}
REFLECT(GameEffectEnter1505, GameEffectEnter) {}

REFLECT(GameEffectEnter1506, GameEffectEnter)
{
	HEARS(BossMoment, OnMoment);
	HEARS(TableFrozen, OnFreeze);
	HEARS(TableUnfrozen, UnFreeze);
}

REFLECT(GameEffectEnter1508, GameEffectEnter) {}
REFLECT(GameEffectEnter1601, GameEffectEnter) { ON_EVENT("boss_cg_end", OnCGEnd); }

REFLECT(GameEffectMotion, Component)
{
	METHODS(OnClickSkip);
	// He rises at the table.
	ON_EVENT("big_monster_start", OnClickSkip);
}
}

#include "BossBanner.h"

#include "client/View.h"
#include "client/core/FishKind.h"
#include "client/fish/effects/GameEffect.h"
#include "client/fish/effects/TableShake.h"
#include "client/fish/fishes/GameView.h"
#include "client/fish/places/TableStage.h"
#include "client/fish/places/WinPanelPlaces.h"
#include "client/fish/play/TouchEngine.h"
#include "client/fish/table/Game.h"
#include "client/fish/table/Position.h"
#include "client/ui/notices/NoticeQueue.h"
#include "client/ui/windows/UI.h"

using namespace std;

namespace Rivu {
namespace {
	constexpr float BANNER_SECONDS = 5, SCENE_SECONDS = 21;
	constexpr const char *ROAR_SOUND = "boss_bg_1601";

	// A window would hide the announcement, which would cover other notices.
	bool IsRoomFree()
	{
		Ref<NoticePlace> ribbon = NoticePlace::ByName(NoticePlace::RIBBON);
		if(ribbon && !ribbon->IsFree())
			return false;
		if(NoticeQueue::IsWindowOpen() || TouchEngine::IsPanelOpen())
			return false;
		return !TableStage::IsHuntRunning() && !TableStage::IsMiddleHeldForRace() && TableStage::IsMiddleEmpty();
	}
}

void GameEffectEnter::Begin(const FishBorn &fish)
{
	fishId = fish.fishId;
	fishResId = fish.fishResId;
	AnnounceWhenFree();
}

void GameEffectEnter::OnMenu(Args)
{
	if(banner)
		Destroy(banner);
}

void GameEffectEnter::AnnounceWhenFree()
{
	constexpr float RETRY_SECONDS = 0.5f;
	if(!NoticeQueue::IsShowRunning() && IsRoomFree()) {
		WinPanelPlaces::ReserveMiddle(node);
		NoticeQueue::BlockWhileShown(node);
		// The banner is drawn behind other players' wins, so that these stay readable.
		node->ToFirst();
		return _BossComingEffect();
	}

	if(IsDue())
		CallIn(&GameEffectEnter::AnnounceWhenFree, RETRY_SECONDS);
	else
		Destroy(node);
}

bool GameEffectEnter::IsDue() const { return Game::fishManager.GetByFishId(fishId) || GameView::GetFish(fishId); }

void GameEffectEnter::_BossComingEffect()
{
	Destroy(node, BANNER_SECONDS);
	ShowBanner(fishResId);
}

Ref<Node> GameEffectEnter::PlayEntrance(const char *name, float seconds)
{
	Destroy(node, seconds);
	Ref<Node> entrance = Load(name);
	KeepNameFree(entrance);
	return entrance;
}

void GameEffectEnter::KeepNameFree(Ref<Node> entrance)
{
	constexpr float READING_SECONDS = 4;
	constexpr float SHOWN_SCALE = 0.83f;
	constexpr Vec2 TO_SIDE{200, 0};

	Ref<Node> name = entrance ? entrance->Find("name") : nullptr;
	if(!name)
		return;
	const Vec2 at = name->localPos.Flat();
	name->localPos = WinPanelPlaces::Reserve(node, name->WholeSize() * SHOWN_SCALE, {at, at - TO_SIDE, at + TO_SIDE});

	TableStage::SetScene(entrance);
	After(READING_SECONDS, [this] {
		TableStage::SetScene(nullptr);
		WinPanelPlaces::Release(node);
	});
}

void GameEffectEnter::ShowBanner(int kind)
{
	Text name = "boss_coming_" + to_string(kind);
	if(!UI::EffectUpperRoot() || !Asset::FindTemplate("ui_boss_coming", name))
		return;
	banner = Asset::LoadPrefab(UI::EffectUpperRoot(), "ui_boss_coming", name);
	banner->ToFirst();
	banner->localPos.y = FreeHeight();
	Destroy(banner, BANNER_SECONDS);
	Audio::PlayEffect("boss_coming_warning");
}

float GameEffectEnter::FreeHeight() const
{
	static constexpr Vec2 BANNER_SIZE{520, 130};
	return ranges::min({140.f, 20.f, -110.f}, {}, [](float height) { return WinPanelPlaces::CoveredArea({0, height}, BANNER_SIZE); });
}

void GameEffectEnter::PlayEnterSound() { Audio::PlayEffect("boss_" + to_string(fishResId) + "_enter"); }

void GameEffectEnter1501::_BossComingEffect()
{
	if(PlayEntrance("phoenix_chuchang", 10))
		PlayEnterSound();
}

void GameEffectEnter1502::_BossComingEffect() { PlayEntrance("effect_chuchang_mry01", 10); }

void GameEffectEnter1506::OnFrame()
{
	constexpr float BURST_AT_SECONDS = 4.7f;
	if(!modelGo || timer >= BURST_AT_SECONDS || Game::clock.IsFrozen())
		return;
	timer += Time::StepTime();
	if(timer >= BURST_AT_SECONDS)
		ExplodeEffect();
}

void GameEffectEnter1506::OnFreeze(Args)
{
	if(modelAnimator)
		modelAnimator->speed = 0;
}

void GameEffectEnter1506::UnFreeze(Args)
{
	if(modelAnimator)
		modelAnimator->speed = 1;
}

void GameEffectEnter1506::_BossComingEffect()
{
	modelGo = Load("e_longguixuanzhuan_001");
	if(!modelGo) {
		Log::Warning("modelGo == null: 1506");
		return Destroy(node);
	}

	KeepNameFree(modelGo);
	modelAnimator = modelGo->FindFirst<Animator>();
	if(Position::IsTurned()) {
		modelGo->localEuler.z = 180;
		// The name stays upright, in its free place.
		if(Ref<Node> name = modelGo->Find("name")) {
			name->localEuler.z = 180;
			name->localPos = -name->localPos;
		}
	}
	PlayEnterSound();
}

void GameEffectEnter1506::ExplodeEffect()
{
	constexpr float BURST_SECONDS = 3;
	Destroy(node, BURST_SECONDS);
	if(!Load("public_baozha01", Position::Percent2ValueUI(0.25f, 0)))
		Log::Warning("explodeGo == null: 1506");
}

void GameEffectEnter1508::_BossComingEffect()
{
	constexpr float ROAR_AT_SECONDS = 4.18f, END_AT_SECONDS = 8.18f;
	PlayEntrance("fish_hl_enterEffect", END_AT_SECONDS);
	After(ROAR_AT_SECONDS, [this] {
		TableShake::Shake({.seconds = 2.8f, .strength = 0.02f});
		// The rings of his roar pass behind his name.
		if(Ref<Node> roar = Load("effect_longhou_lv"))
			roar->ToFirst();
	});
	PlayEnterSound();
}

void GameEffectEnter1601::PlayWithin(float seconds)
{
	fishResId = FishKind::SEA_BEAST;
	latestStartTime = Time::GameTime() + double(seconds);
	AnnounceWhenFree();
}

// The scene has ended, or the player has skipped it.
void GameEffectEnter1601::OnCGEnd(Args) { Destroy(node); }

void GameEffectEnter1601::OnDisable()
{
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
	ShowBanner(FishKind::SEA_BEAST);
	After(SCENE_AT_SECONDS, [this] { PlayScene(); });
	Audio::PauseMusic();
}

void GameEffectEnter1601::PlayScene()
{
	Ref<Node> scene = Asset::LoadPrefab(nullptr, "effect", "c_chuchang_qilinBOSS");
	if(!scene)
		return Destroy(node);
	Destroy(scene, SCENE_SECONDS);
	Destroy(node, SCENE_SECONDS);
	Audio::PlayEffect(ROAR_SOUND);
}

void GameEffectMotion::OnClickSkip()
{
	EventCenter::Trigger("boss_cg_end");
	Destroy(node);
}

void GameEffectBossComing::OnStart()
{
	constexpr int BLINK_COUNT = 3;
	constexpr float SHOWN_SECONDS = 2.3f;
	Actions blinks;
	for(int i = 0; i < BLINK_COUNT; ++i) {
		blinks.push_back(FadeTo(0.2f, 0.5f));
		blinks.push_back(FadeTo(0.2f, 1));
	}
	blinks.push_back(DelayTime(0.5f));
	blinks.push_back(FadeTo(0.5f, 0));
	RunAction(img->node, Sequence(blinks));
	Destroy(node, SHOWN_SECONDS);
}

REFLECT(GameEffectEnter, TableShow) { ON_EVENT("show_game_ui_menu", OnMenu); }
REFLECT(GameEffectEnter1501, GameEffectEnter) {}
REFLECT(GameEffectEnter1502, GameEffectEnter) {}
REFLECT(GameEffectEnter1505, GameEffectEnter) {}

REFLECT(GameEffectEnter1506, GameEffectEnter)
{
	HEARS(TableFrozen, OnFreeze);
	HEARS(TableUnfrozen, UnFreeze);
}

REFLECT(GameEffectEnter1508, GameEffectEnter) {}
REFLECT(GameEffectEnter1601, GameEffectEnter) { ON_EVENT("boss_cg_end", OnCGEnd); }
REFLECT(GameEffectMotion, Component) { METHODS(OnClickSkip); }
REFLECT(GameEffectBossComing, Component) { FIELDS(img); }
}

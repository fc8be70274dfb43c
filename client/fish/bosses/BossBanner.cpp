#include "BossBanner.h"

#include "client/View.h"
#include "client/fish/fishes/GameView.h"
#include "client/fish/places/ShowEntry.h"
#include "client/fish/places/TableStage.h"
#include "client/fish/places/WinPanelPlaces.h"
#include "client/fish/play/TouchEngine.h"
#include "client/fish/table/Game.h"
#include "client/fish/table/Position.h"
#include "client/fish/table/TableEdge.h"
#include "client/ui/notices/NoticeQueue.h"
#include "client/ui/windows/UI.h"

using namespace std;

namespace Rivu {
namespace {
	constexpr float BANNER_SECONDS = 5;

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

	// The place where the banner covers least of bosses and sums. Its band is as wide as the table: while it is there, sums keep clear.
	Vec2 ReservePlace(Ref<Node> banner)
	{
		const Vec2 size{Position::SizeUI().x - 2 * TableEdge::COLUMN_WIDTH, 130};
		return WinPanelPlaces::Reserve(banner, size, {{0, 140}, {0, 20}, {0, -110}});
	}
}

void GameEffectEnter::Begin(const FishBorn &fish)
{
	SetFish(fish.fishId, fish.fishResId);
	AnnounceWhenFree();
}

void GameEffectEnter::OnMenu()
{
	if(banner)
		Destroy(banner);
}

void GameEffectEnter::AnnounceWhenFree()
{
	constexpr float RETRY_SECONDS = 0.5f;
	if(!NoticeQueue::IsShowRunning() && IsRoomFree()) {
		ShowEntry::TakeMiddle(node);
		NoticeQueue::BlockWhileShown(node);
		// The banner is drawn behind other players' wins, so that these stay readable.
		node->ToFirst();
		return _BossComingEffect();
	}
	CallIn(&GameEffectEnter::AnnounceIfDue, RETRY_SECONDS);
}

void GameEffectEnter::AnnounceIfDue()
{
	if(IsDue())
		AnnounceWhenFree();
	else
		Destroy(node);
}

bool GameEffectEnter::IsDue() const
{
	Ref<FishNode> fish = GameView::GetFish(fishId());
	return fish ? fish->IsNews() : Game::fishManager.GetByFishId(fishId()) != nullptr;
}

void GameEffectEnter::_BossComingEffect()
{
	Destroy(node, BANNER_SECONDS);
	ShowBanner();
}

Ref<Node> GameEffectEnter::PlayEntrance(const char *name, float seconds)
{
	Destroy(node, seconds);
	Ref<Node> entrance = Load(name);
	KeepNameReadable(entrance);
	return entrance;
}

void GameEffectEnter::KeepNameReadable(Ref<Node> entrance)
{
	constexpr float READING_SECONDS = 4;
	constexpr float SHOWN_SCALE = 0.83f;
	constexpr Vec2 TO_SIDE{200, 0};

	Ref<Node> name = entrance ? entrance->Find("name") : nullptr;
	if(!name)
		return;
	const Vec2 at = name->localPos.Flat();
	name->localPos = WinPanelPlaces::Reserve(node, name->WholeSize() * SHOWN_SCALE, {at, at - TO_SIDE, at + TO_SIDE});

	TableStage::BeginScene(entrance);
	After(READING_SECONDS, [this, entrance] {
		TableStage::EndScene(entrance);
		WinPanelPlaces::Release(node);
	});
}

void GameEffectEnter::ShowBanner()
{
	const Text name = "boss_coming_" + to_string(fishResId());
	if(!UI::EffectUpperRoot() || !Asset::FindTemplate("ui_boss_coming", name))
		return;
	banner = Asset::LoadPrefab(UI::EffectUpperRoot(), "ui_boss_coming", name);
	banner->ToFirst();
	banner->localPos = ReservePlace(banner);
	Destroy(banner, BANNER_SECONDS);
	Audio::PlayEffect("boss_coming_warning");
	Run(&GameEffectEnter::MakeWayForShow);
}

Routine GameEffectEnter::MakeWayForShow()
{
	co_await Until([this] { return !banner || !TableStage::IsFree(); });
	if(banner)
		FadeAndRemove(banner, {.seconds = 0.3f});
}

void GameEffectEnter::PlayEnterSound() { Audio::PlayEffect("boss_" + to_string(fishResId()) + "_enter"); }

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
REFLECT(GameEffectBossComing, Component) { FIELDS(img); }
}

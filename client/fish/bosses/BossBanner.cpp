/*
 * Holds an announcement back until the table has room, then darkens the table and shows the boss
 * on it. Begin notes the fish and starts a poll: AnnounceWhenFree either plays the effect or calls
 * AnnounceIfDue a moment later, which tries again or gives up. Subclasses replace
 * _BossComingEffect, IsDue and IsHeldBack but share TakeTable, which moves the night out of the
 * entrance and reserves the middle. An effect that starts must also see to the end of the node,
 * since nothing in the poll removes it once the poll has stopped.
 */
#include "BossBanner.h"

#include "client/View.h"
#include "client/fish/fishes/GameView.h"
#include "client/fish/places/FocusAreas.h"
#include "client/fish/places/PanelFader.h"
#include "client/fish/places/PassingPanels.h"
#include "client/fish/places/ShowEntry.h"
#include "client/fish/places/TableStage.h"
#include "client/fish/places/WinPanelPlaces.h"
#include "client/fish/play/TouchEngine.h"
#include "client/fish/table/Game.h"
#include "client/ui/notices/NoticeQueue.h"
#include "client/ui/windows/UI.h"

using namespace std;

namespace Rivu {
namespace {
	// What the boss and his name fill on the screen.
	constexpr Vec2 SCENE_SIZE{620, 430};

	// A window would hide the announcement, which would cover other notices and what the player has just won.
	bool IsRoomFree()
	{
		// A place that does not exist counts as free.
		Ref<NoticePlace> ribbon = NoticePlace::ByName(NoticePlace::RIBBON);
		Ref<NoticePlace> hints = NoticePlace::ByName(NoticePlace::OWN_CANNON);
		if((ribbon && !ribbon->IsFree()) || (hints && hints->notice))
			return false;
		if(NoticeQueue::IsWindowOpen() || TouchEngine::IsPanelOpen() || NoticeQueue::IsShowRunning())
			return false;
		if(TableStage::IsHuntRunning() || TableStage::IsMiddleHeldForRace() || !TableStage::IsMiddleEmpty())
			return false;
		// The two areas are added, so even a sliver of overlap with either of them keeps the
		// announcement waiting.
		return FocusAreas::CoveredCatchArea({}, SCENE_SIZE, Game::seatId()) + WinPanelPlaces::CoveredOwnArea({}, SCENE_SIZE) == 0;
	}
}

void GameEffectEnter::Begin(const FishBorn &fish)
{
	SetFish(fish.fishId, fish.fishResId);
	AnnounceWhenFree();
}

void GameEffectEnter::OnMenu()
{
	// Either part may be null, as when the boss is still waiting for room. The node itself stays
	// until its own timer ends.
	for(Ref<Node> part : {banner, night}) {
		if(part)
			Destroy(part);
	}
}

void GameEffectEnter::AnnounceWhenFree()
{
	constexpr float RETRY_SECONDS = 0.25f;
	if(!IsHeldBack() && IsRoomFree()) {
		ShowEntry::TakeMiddle(node);
		NoticeQueue::BlockWhileShown(node);
		// What the player wins meanwhile lies on top.
		node->ToFirst();
		return _BossComingEffect();
	}
	// The first try, from Begin, does not ask IsDue; each later one does, four times a second.
	CallIn(&GameEffectEnter::AnnounceIfDue, RETRY_SECONDS);
}

bool GameEffectEnter::IsHeldBack() const
{
	const Ref<FishNode> fish = GameView::GetFish(fishId());
	// A fish without a view counts as outside the screen, so a freeze holds it back as well.
	return Game::clock.IsFrozen() && !(fish && fish->isInScreen());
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
	// Before the fish has a view, it is due as long as the fish manager still knows its number.
	// Once neither knows it, the boss is gone and the node is destroyed.
	return fish ? !fish->isInScreen() : Game::fishManager.GetByFishId(fishId()) != nullptr;
}

void GameEffectEnter::_BossComingEffect()
{
	ShowBanner();
	GrowOnTablet(banner);
	// Without a banner the delay is 0, so a boss that has no template leaves no empty node behind.
	Destroy(node, banner ? banner->Get<Animator>()->ClipLength("come") : 0);
}

Ref<Node> GameEffectEnter::PlayEntrance(const char *name)
{
	Ref<Node> entrance = Load(name);
	Destroy(node, entrance ? entrance->Get<Animator>()->ClipLength("come") : 0);
	// TakeTable comes before GrowOnTablet: by then the night hangs on the node, so only the boss
	// and his name are enlarged.
	TakeTable(entrance);
	GrowOnTablet(entrance);
	return entrance;
}

void GameEffectEnter::GrowOnTablet(Ref<Node> entrance)
{
	// The boss's name keeps clear of the player's cannon.
	constexpr float MAX_GROWTH = 1.2f;
	// A screen 1.1 times as high as the design gives a growth of 1.1, while one 1.33 times as high
	// is held to 1.2.
	if(entrance)
		entrance->localScale = entrance->localScale * min(Position::SizeUI().y / Position::DESIGN_SIZE.y, MAX_GROWTH);
}

void GameEffectEnter::TakeTable(Ref<Node> entrance)
{
	if(!entrance)
		return;
	night = entrance->Find("night");
	night->AttachTo(node);
	night->ToFirst();
	if(const Text name = LandName(); !name.empty()) {
		// His land comes nearer with him.
		constexpr float NEARER = 1.12f, SECONDS = 5;
		Ref<Node> land = Load(name);
		land->AttachTo(night->Find("land"));
		RunAction(land, ScaleTo(SECONDS, NEARER));
	}
	WinPanelPlaces::Reserve(node, SCENE_SIZE, {Vec2{}});
	PassingPanels::OutdateAt({}, SCENE_SIZE);
	TableStage::BeginScene(entrance);
	PanelFader::HideAllFor(entrance);
}

void GameEffectEnter::ShowBanner()
{
	const Text name = "boss_coming_" + to_string(fishResId());
	if(!UI::EffectUpperRoot() || !Asset::FindTemplate("ui_boss_coming", name))
		return;
	banner = Asset::LoadPrefab(UI::EffectUpperRoot(), "ui_boss_coming", name);
	banner->ToFirst();
	TakeTable(banner);
	// The banner hangs under the upper effect root, not under the node, so it needs a timer of its
	// own.
	Destroy(banner, banner->Get<Animator>()->ClipLength("come"));
	Audio::PlayEffect("boss_coming_warning");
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
	// The three blinks take 1.2 seconds, the rest and the fade one more. The node goes at 2.3,
	// just after the image has vanished.
	blinks.push_back(DelayTime(0.5f));
	blinks.push_back(FadeTo(0.5f, 0));
	RunAction(img->node, Sequence(blinks));
	Destroy(node, SHOWN_SECONDS);
}

REFLECT(GameEffectEnter, TableShow) { ON_EVENT("show_game_ui_menu", OnMenu); }
REFLECT(GameEffectBossComing, Component) { FIELDS(img); }
}

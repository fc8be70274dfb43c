/*
 * Turns the events of a golden pig into what the player sees: a ribbon and a banner first, then
 * the reels, then the total. Handlers that need a free table start a routine, ShowSlot or
 * ShowLucky, which waits for its turn. Both routines read ownReels, which ShowSlot sets and
 * nothing here clears: they rely on it testing false once the machine is gone. The queue of
 * notices is asked to wait by way of areReelsWaiting and pigSwims.
 */
#include "GoldenPigView.h"

#include "GameTaskConst.h"
#include "GoldenPigSlot.h"
#include "PigTreasury.h"
#include "client/View.h"
#include "client/core/FishKind.h"
#include "client/fish/effects/BigWins.h"
#include "client/fish/fishes/GameView.h"
#include "client/fish/places/FocusAreas.h"
#include "client/fish/places/PanelFader.h"
#include "client/fish/places/ShowEntry.h"
#include "client/fish/places/TableStage.h"
#include "client/fish/places/WinPanelPlaces.h"
#include "client/fish/table/Game.h"
#include "client/fish/table/Position.h"
#include "client/ui/notices/NoticeQueue.h"
#include "client/ui/windows/Popup.h"

using namespace std;

namespace Rivu {
namespace {
	// Whether the ribbon can be read at its place before the pig is there.
	bool IsPigStillToCome(const Node &place)
	{
		constexpr double RIBBON_SECONDS = 2.8;
		auto isPig = [](Ref<FishNode> fish) { return fish->fishResId() == FishKind::GOLDEN_PIG; };
		return GoldenPig::inGoldenPig() && ranges::none_of(GameView::GetFishesInScreen(), isPig) &&
			FocusAreas::CoveredBossWay(Position::GetNodePositionUI(place), place.WholeSize() * place.localScale.x, RIBBON_SECONDS) == 0;
	}
}

void GoldenPigView::OnStart()
{
	constexpr float TITLE_AFTER_SECONDS = 2;
	// ShowTitle looks for a pig when the time is up, so a table without one raises nothing.
	// OnPigReady may raise the same banner as well: PushTaskInfo keeps one entry for a name.
	CallIn(&GoldenPigView::ShowTitle, TITLE_AFTER_SECONDS);
	NoticeQueue::BlockWhileBusy(node, [this] { return areReelsWaiting || pigSwims.IsRunning(); }, NoticeQueue::RESULT);
}

void GoldenPigView::OnDestroy() { GoldenPig::GoldenPigRelease(); }

void GoldenPigView::OnPigReady()
{
	// The longest time that the pig takes to swim by, that of a freeze included.
	constexpr float LONGEST_SWIM_SECONDS = 30;
	// OnPigDie ends this early; without that event the time limit lets the notices go.
	pigSwims.Restart(LONGEST_SWIM_SECONDS);
	// A busy player sees the ribbon later, unless he has seen the pig by then.
	NoticeQueue::Add(NoticePlace::RIBBON, NoticeQueue::ARRIVAL, NoticeQueue::ALWAYS,
		[](Ref<Node> parent) { return IsPigStillToCome(*parent) ? Asset::LoadPrefab(parent, "ui_golden_pig", "pig_coming") : nullptr; });
	ShowTitle();
}

void GoldenPigView::OnPigIntro() { Popup::Show("ui_golden_pig", "pig_intro"); }

void GoldenPigView::OnPigSlot(const GoldenPig::ReelsDue &reels) { Run(&GoldenPigView::ShowSlot, reels.seatId, reels.fishPos); }

void GoldenPigView::OnPigSlotEnd(const GoldenPig::ReelsStopped &spin)
{
	if(Game::IsOwnSeat(spin.seatId))
		Run(&GoldenPigView::ShowLucky, spin.coins, spin.holdId);
}

void GoldenPigView::ShowTitle()
{
	if(GoldenPig::inGoldenPig())
		Raise(GameTaskConst::TaskBegun{GameTaskConst::PIG_BANNER});
}

// The player's reels have the table to themselves: they wait for other shows, in the pig's treasury. Those of a second pig spin
// beside them.
Routine GoldenPigView::ShowSlot(int seatId, Vec2 from)
{
	constexpr float BESIDE_X = -330, SCALE_BESIDE = 0.7f;

	const bool isOwn = Game::IsOwnSeat(seatId);
	if(isOwn) {
		areReelsWaiting = true;
		// A second pig's reels pass at once, as ownReels is set by then; the first need both an
		// empty middle and a free stage.
		co_await Until([this] { return ownReels || (TableStage::IsMiddleEmpty() && TableStage::IsFree()); });
		areReelsWaiting = false;
	}

	// Read after the wait, since another machine may have taken its place meanwhile.
	const bool isAlone = !ownReels;
	const Vec2 ground = PigTreasury::Ground() + Vec2{isAlone ? 0 : BESIDE_X, 0};
	Ref<GoldenPigSlot> slot = Asset::LoadPrefab<GoldenPigSlot>(node, "ui_golden_pig", "pig_slot");
	if(!slot)
		co_return;
	slot->Begin(seatId, from, ground);
	NoticeQueue::BlockWhileShown(slot->node);
	if(!isOwn)
		co_return;

	if(isAlone)
		slot->OpenTreasury();
	// With a MachineScale of 1 a second machine gets 0.7: 672 wide and 336 high, around x = -330,
	// so from -666 to 6.
	const float scale = PigTreasury::MachineScale() * (isAlone ? 1 : SCALE_BESIDE);
	slot->node->localScale = {scale, scale, 1};
	ownReels = slot->node;
	ShowEntry::TakeMiddle(ownReels);
	ShowEntry::TakeStage(ownReels);
	const Vec2 size = PigTreasury::MACHINE_SIZE * scale;
	// The machine stands with its foot on the ground, so the middle of the reserved area lies half
	// its height above, 168 for a height of 336.
	WinPanelPlaces::Reserve(ownReels, size, {ground + Vec2{0, size.y / 2}});
	WinPanelPlaces::ClearAwayFor(ownReels);
	PanelFader::HideAllFor(ownReels);
}

Routine GoldenPigView::ShowLucky(int64_t coins, int holdId)
{
	constexpr float REELS_SHOWN_SECONDS = 5;
	co_await Seconds(REELS_SHOWN_SECONDS);
	co_await Until([] { return !BigWins::IsAnyShown(); });
	const bool isGreat = BigWins::IsGreat(coins);
	// A small sum would stand below the same one on the reels.
	if(!isGreat)
		co_await Until([this] { return !ownReels; });
	if(Ref<GoldenPigLucky> lucky = Asset::LoadPrefab<GoldenPigLucky>(node, "ui_golden_pig", isGreat ? "pig_lucky" : "pig_win")) {
		if(!isGreat)
			BigWins::PutOverSeat(lucky->node);
		BigWins::Begin(lucky->node);
		lucky->Show(coins, holdId);
	}
}

REFLECT(GoldenPigView, Component)
{
	ON_EVENT("game_pig_ready", OnPigReady);
	ON_EVENT("game_pig_intro", OnPigIntro);
	ON_EVENT("game_pig_die", OnPigDie);
	HEARS(GoldenPig::ReelsDue, OnPigSlot);
	HEARS(GoldenPig::ReelsStopped, OnPigSlotEnd);
}

REFLECT(GoldenPigIntro, WindowBase) {}
}

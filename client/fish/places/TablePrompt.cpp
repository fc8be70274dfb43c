#include "TablePrompt.h"

#include "FocusAreas.h"
#include "PassingPanels.h"
#include "TableStage.h"
#include "WinPanelPlaces.h"
#include "client/View.h"
#include "client/fish/fishes/GameView.h"
#include "client/fish/play/TouchEngine.h"
#include "client/fish/table/Position.h"
#include "client/ui/notices/NoticeQueue.h"
#include "client/ui/windows/LateTaps.h"

using namespace std;

namespace Rivu {
namespace {
	// Whether anybody's great catch or win is on the table, or a sum of the player's.
	bool IsAnythingWon()
	{
		const Vec2 table = Position::SizeUI();
		return !GameView::GreatCatches().empty() || !WinPanelPlaces::NeighboursShown().empty() ||
			PassingPanels::CoveredArea({}, table, PassingPanels::OWN) > 0;
	}

	bool IsTableBusy()
	{
		if(NoticePlace::HasNotice(NoticePlace::GOAL) || NoticePlace::HasNotice(NoticePlace::RIBBON))
			return true;
		if(NoticeQueue::IsWindowOpen() || NoticeQueue::IsShowRunning() || TouchEngine::IsPanelOpen())
			return true;
		return TableStage::IsHuntRunning() || TableStage::IsSceneShown() || !TableStage::IsMiddleEmpty();
	}
}

// Right after the player's arrival, windows may open.
void TablePrompt::OnStart()
{
	lastBusyTime = Time::GameTime();
	Ref<CanvasGroup> group = node->GetOrAdd<CanvasGroup>();
	group->alpha = 0;
	group->blocksTouches = false;
	front = NewNode("front", node);
	front->SetActive(false);
	GameView::HideBelow(front, node->WholeSize());
}

void TablePrompt::OnFrame()
{
	constexpr float FADE_SECONDS = 0.15f;
	// The table has to be calm for so long before the panel comes back: a goal is announced a moment after the show
	// that has reached it.
	constexpr double CALM_SECONDS = 1.5;
	if(HasToWait())
		lastBusyTime = Time::GameTime();
	const bool shouldBeInSight = HasToStay() || Time::GameTime() > lastBusyTime + CALM_SECONDS;
	if(isInSight == shouldBeInSight)
		return;
	isInSight = shouldBeInSight;
	front->SetActive(isInSight);
	sightTime = Time::GameTime();

	// While any of the panel is visible, a tap on the panel fires no shot.
	node->GetOrAdd<CanvasGroup>()->blocksTouches = true;
	CallOnceIn(&TablePrompt::UpdateTouches, FADE_SECONDS);
	// A boss is announced at once.
	RunAction(node, CanvasGroupAlphaFadeTo(TableStage::IsSceneShown() ? 0 : FADE_SECONDS, isInSight));
	// A tap right after the panel appears was probably a shot.
	if(isInSight)
		LateTaps::LockButtons(node);
}

bool TablePrompt::IsAnyDue()
{
	return ranges::any_of(prompts.All(), [](const Ref<TablePrompt> &prompt) { return prompt->node->IsLive() && prompt->IsDue(); });
}

bool TablePrompt::IsDue() const
{
	constexpr double READING_SECONDS = 4;
	const bool isRead = isInSight && Time::GameTime() > max(openTime, sightTime) + READING_SECONDS;
	return IsOpen() && !isRead && !HasToWait();
}

bool TablePrompt::IsPlayerLooking()
{
	return ranges::any_of(prompts.All(),
		[](const Ref<TablePrompt> &prompt) { return prompt->node->IsLive() && prompt->IsOpenByPlayer() && prompt->HasToStay(); });
}

void TablePrompt::OpenByItself()
{
	openTime = Time::GameTime();
	openedBy = max(openedBy, Opener::ITSELF);
}

void TablePrompt::OpenByPlayer()
{
	constexpr double LOOK_SECONDS = 3;
	// One panel at a time: a goal that the player has read so far stays in the list of goals.
	for(const char *placeName : {NoticePlace::GOAL, NoticePlace::TEXT}) {
		if(Ref<NoticePlace> place = NoticePlace::ByName(placeName))
			place->Clear();
	}
	openTime = Time::GameTime();
	openedBy = Opener::PLAYER;
	lookEndTime = Time::GameTime() + LOOK_SECONDS;
}

void TablePrompt::Close()
{
	openedBy = Opener::NOBODY;
	isKeptInSight = false;
	lookEndTime = Time::NEVER;
}

bool TablePrompt::HasToWait() const
{
	if(IsTableBusy())
		return true;
	if(IsOpenByPlayer())
		return false;
	if(FocusAreas::IsBossHere() || NoticePlace::HasNotice(NoticePlace::TEXT) || IsAnythingWon())
		return true;
	return IsOpen() && (IsNewerPromptOpen() || FocusAreas::IsGreatFishAt(Position::GetNodePositionUI(*node), node->WholeSize(), 0));
}

bool TablePrompt::HasToStay() const { return !TouchEngine::IsPanelOpen() && (isKeptInSight || Time::GameTime() < lookEndTime); }

bool TablePrompt::IsNewerPromptOpen() const
{
	return ranges::any_of(prompts.All(), [&](const Ref<TablePrompt> &prompt) {
		return prompt->node->IsLive() && prompt->IsOpen() && prompt->isInSight && prompt->openTime > openTime;
	});
}

void TablePrompt::UpdateTouches()
{
	node->Get<CanvasGroup>()->blocksTouches = isInSight;
	if(!isInSight && IsOpen())
		onHidden.Call();
}

REFLECT(TablePrompt, Component) {}
}

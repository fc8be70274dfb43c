/*
 * Follows a treasure race by the server's messages, whose action picks one of four steps.
 * Preparing offers the announcement and sets a countdown, starting puts up the panel with a timer
 * for a missing result, ranks go to the medals and the panel, and finishing cancels the timer and
 * passes the result on. The winner's banner comes from a separate event and waits for an empty
 * middle. OnTableInfo cancels timers and routine and removes panel and banner, so a new table
 * starts without them.
 */
#include "TreasureTaskView.h"

#include "TreasureBanners.h"
#include "TreasureTask.h"
#include "TreasureTaskPanel.h"
#include "client/View.h"
#include "client/core/GameRules.h"
#include "client/fish/panels/RoomMatchCount.h"
#include "client/fish/places/ShowEntry.h"
#include "client/fish/places/TableStage.h"
#include "client/fish/places/WinPanelPlaces.h"
#include "client/fish/table/Game.h"
#include "client/fish/table/Position.h"
#include "client/player/Me.h"
#include "client/ui/notices/NoticeQueue.h"
#include "client/ui/windows/UI.h"

using namespace std;

namespace Rivu {
// The medals stand on a layer where later banners cover them.
void TreasureTaskView::OnStart()
{
	// Without an upper effect layer the medals hang on the view's own node.
	treasureRank = Asset::LoadPrefab<TreasureRank>(UI::EffectUpperRoot() ? UI::EffectUpperRoot() : node, "ui_treasure", "treasure_rank");
}

void TreasureTaskView::OnTreasure(const Obj<MsgTreasureTask> &task)
{
	// An action other than these four changes nothing.
	switch(task->action) {
		case MsgTreasureTask::READY: return PrepareRace(task->taskId);
		case MsgTreasureTask::START: return StartRace(*task);
		case MsgTreasureTask::RANK: return ShowRanks(*task);
		case MsgTreasureTask::FINISH: return EndRace(task);
	}
}

void TreasureTaskView::OnWin(const Obj<MsgTreasureTask> &task)
{
	if(const PlayerInfo *winner = TreasureTask::Winner(*task))
		Run(&TreasureTaskView::ShowWinner, winner->name, task);
}

void TreasureTaskView::OnPlayerLeave(const PlayerLeft &player)
{
	// Medals are kept by relative seat, so the server's seat is converted first, as in ShowRanks.
	if(treasureRank)
		treasureRank->HideRank(Position::GetRelativeSeat(player.seatId));
}

void TreasureTaskView::OnTableInfo()
{
	Cancel(&TreasureTaskView::CountDown);
	TableStage::EndHoldForRace();
	// Left running, this timer would mark a race at the new table as over.
	Cancel(&TreasureTaskView::EndWithoutWinner);
	Stop(&TreasureTaskView::ShowWinner);
	HideRanks();
	if(treasurePanel)
		Destroy(exchange(treasurePanel, nullptr)->node);
	if(winBanner)
		Destroy(exchange(winBanner, nullptr)->node);
}

void TreasureTaskView::PrepareRace(int taskId)
{
	constexpr float ANNOUNCED_WITHIN_SECONDS = 2, COUNT_DOWN_AFTER_SECONDS = 5;
	// The race starts on time, whether it was announced or not.
	isAnnounced = false;
	// The notice may open later or not at all. StartRace learns from `isAnnounced` whether it did.
	Announce(taskId, ANNOUNCED_WITHIN_SECONDS);
	TableStage::HoldMiddleForRace(GameRules::TREASURE_DELAY_SECONDS);
	CallIn(&TreasureTaskView::CountDown, COUNT_DOWN_AFTER_SECONDS);
}

void TreasureTaskView::StartRace(const MsgTreasureTask &task)
{
	constexpr float LATE_SECONDS = 10;
	// Reading the flag also resets it for the next race. An announcement not yet seen is offered
	// again during the first half: in a race of 60 seconds for 30, with the middle held as long.
	if(!exchange(isAnnounced, false)) {
		float half = float(task.timeLong) / 2;
		Announce(task.taskId, half);
		TableStage::HoldMiddleForRace(half);
	}

	// A race of 60 seconds is given up after 70, unless EndRace cancels this first.
	CallOnceIn(&TreasureTaskView::EndWithoutWinner, float(task.timeLong) + LATE_SECONDS);
	if(treasurePanel)
		Destroy(treasurePanel->node);
	// If the prefab does not load, the race goes on without a panel: each later use tests the
	// field.
	if((treasurePanel = Asset::LoadPrefab<TreasureTaskPanel>(node, "ui_treasure", "treasure_title")))
		treasurePanel->ShowTreasureTaskInfo(task.taskId);
}

// A busy player sees the announcement later, as long as there is something to win.
void TreasureTaskView::Announce(int taskId, float withinSeconds)
{
	NoticeQueue::Add(NoticePlace::RIBBON, NoticeQueue::REWARD, withinSeconds,
		[view = Ref<TreasureTaskView>(this), taskId](Ref<Node> parent) -> Ref<Node> {
			// This runs when the queue gets to it. By then the view may be gone or the race over,
			// and nothing is shown.
			Ref<TreasureComing> coming = view && TreasureTask::inTreasureTask()
				? Asset::LoadPrefab<TreasureComing>(parent, "ui_treasure", "treasure_coming")
				: nullptr;
			if(!coming)
				return nullptr;

			// With a panel the race is already running, so the hold on the middle ends. Before
			// that, the flag keeps StartRace from announcing a second time.
			if(view->treasurePanel)
				TableStage::EndHoldForRace();
			else
				view->isAnnounced = true;
			coming->ShowRules(taskId);
			return coming->node;
		});
}

void TreasureTaskView::CountDown()
{
	if(Ref<RoomMatchCount> count = Asset::LoadPrefab<RoomMatchCount>(node, "ui_room_match", "count_down")) {
		NoticeQueue::BlockWhileShown(count->node);
		count->ShowCountDown(3);
	}
}

void TreasureTaskView::EndRace(const Obj<MsgTreasureTask> &task)
{
	// The result is here. If the timer still fired, it would send the panel away while it shows
	// the reward.
	Cancel(&TreasureTaskView::EndWithoutWinner);
	HideRanks();
	TreasureRewardFly(task);
}

// Nobody has won, or the server has sent no result in time.
void TreasureTaskView::EndWithoutWinner()
{
	TreasureTask::MarkOver();
	if(treasurePanel)
		treasurePanel->LeaveWithTreasure();
	HideRanks();
}

// Shows the winner in the middle, like a boss's name.
Routine TreasureTaskView::ShowWinner(Text name, Obj<MsgTreasureTask> task)
{
	constexpr Vec2 BANNER_SIZE{690, 560}, BANNER_PLACE{0, -40};
	// The wait can outlast the message's handler, so name and task are parameters by value.
	// OnTableInfo stops the routine.
	co_await Until([] { return TableStage::IsMiddleEmpty(); });
	if((winBanner = Asset::LoadPrefab<TreasureWin>(node, "ui_treasure", "treasure_win"))) {
		// Panels for the winner's last catch stand beside the banner.
		WinPanelPlaces::Reserve(winBanner->node, BANNER_SIZE, {BANNER_PLACE});
		ShowEntry::TakeMiddle(winBanner->node);
		WinPanelPlaces::ClearAwayFor(winBanner->node);
		winBanner->Show(name, *task);
	}
}

void TreasureTaskView::ShowRanks(const MsgTreasureTask &task)
{
	// A uid that is not among the table's players gets no medal. The player's own entry also
	// updates the panel, whatever its rank.
	for(const auto &[rank, entry] : task.ranks) {
		const PlayerInfo *player = Game::players.Find(entry.uid);
		if(player && treasureRank)
			treasureRank->SetRank(Position::GetRelativeSeat(player->seatId), rank);
		if(entry.uid == Me::userId() && treasurePanel)
			treasurePanel->ShowProgress(entry);
	}
}

void TreasureTaskView::HideRanks()
{
	if(treasureRank)
		treasureRank->HideAllRank();
}

void TreasureTaskView::TreasureRewardFly(const Obj<MsgTreasureTask> &task)
{
	const PlayerInfo *winner = TreasureTask::Winner(*task);
	// An empty reward or an unknown winner counts as a failed race. It ends like one without a
	// result, with a notice on the ribbon besides.
	if(task->reward.IsEmpty() || !winner) {
		constexpr float WITHIN_SECONDS = 5;
		NoticeQueue::Add(NoticePlace::RIBBON, NoticeQueue::RESULT, WITHIN_SECONDS, "ui_treasure", "treasure_fail");
		return EndWithoutWinner();
	}
	if(treasurePanel)
		treasurePanel->ShowReward(task);
}

REFLECT(TreasureTaskView, Component)
{
	ON_EVENT("treasure", OnTreasure);
	ON_EVENT("treasure_win", OnWin);
	HEARS(PlayerLeft, OnPlayerLeave);
	ON_EVENT("table_info", OnTableInfo);
}
}

#include "FortuneQuestHall.h"

#include "FortuneQuestGuide.h"
#include "LobbySwitchButtons.h"
#include "PopUpQueue.h"
#include "Popup.h"
#include "SceneLoading.h"
#include "SlotFortuneQuestModel.h"
#include "SlotsLevelModel.h"

namespace NS_SLOTS {
namespace {
	bool IsRunning() { return Quest::Inst().TaskListModel(); }
}

void FortuneQuestHall::OnStart()
{
	ShowWhileRunning();
	// Opens after everything else that is shown on arrival.
	if(Quest::Inst().HasGoal())
		PopUpQueue::Add(PopUpQueue::NEWS, &FortuneQuestHall::TriggerNextView);
}

void FortuneQuestHall::ShowWhileRunning()
{
	SetVisible(IsRunning());
	if(!Quest::Inst().IsWheelDue())
		return;

	Quest::Inst().OfferWheel();
	PopUpQueue::Add(PopUpQueue::ARRIVAL, [] { Popup::Show("ui_fortune_quest", "fortune_quest_wheel"); });
}

int64_t FortuneQuestHall::SecondsLeft() const { return Quest::Inst().MainModel.leftTime; }

void FortuneQuestHall::TriggerNextView()
{
	const Text goal = Quest::Inst().TakeGoal();
	if(goal == QuestGoal::FISH)
		TriggerFish();
	else if(goal == QuestGoal::DAILY_MISSION)
		TriggerDailyTask();
	else if(goal == QuestGoal::DUEL)
		Popup::Show("slots_caiquan", "caiquan");
}

void FortuneQuestHall::TriggerFish() { SlotsFishEnter::GoToLobby(); }

void FortuneQuestHall::TriggerDailyTask()
{
	if(SlotsLevelModel::Inst().IsDailyDashOpen())
		Popup::Show("slots_daily_dash", "daily_dash_main");
}

REFLECT(FortuneQuestHallButton, PopupButton) {}

DOCK(FortuneQuestHall, "slots_hall")
{
	ON_EVENT("evt_get_hall_gamedata_sucess", OnChange);
	ON_EVENT("EVT_SLOTS_GUIDE_TASK_LIST_UPDATE", OnChange);
}
}

namespace Rivu {
using NS_SLOTS::Quest;
using NS_SLOTS::QuestStage;

// The quest's tasks at this machine, until the reward is taken.
class DockFortuneQuest : public NS_SLOTS::FortuneQuestDock {
public:
	DockFortuneQuest() : FortuneQuestDock("ui_fortune_quest", "fortune_quest_task_list", Right, 1000) {}

	void OnStart() override
	{
		constexpr float ARRIVAL_SECONDS = 2;
		ShowTasks();
		if(Quest::Inst().HasGoal())
			CallIn(&DockFortuneQuest::PointAtGoal, ARRIVAL_SECONDS);
	}

	// Points at the button that the player has chosen at the end of the quest.
	void PointAtGoal()
	{
		PopUpQueue::Add(PopUpQueue::NEWS, [] { EventCenter::Trigger("EVT_FORTUNE_QUEST_NEXT", {Quest::Inst().TakeGoal()}); });
	}

	void OnChange(Args) { ShowTasks(); }

private:
	void ShowTasks()
	{
		const QuestStage *stage = Quest::Inst().TaskListModel();
		SetVisible(stage && stage->show() && !Quest::Inst().IsShowingReward());
	}
};

// Leads to the quest's machine.
class DockFortuneQuestButton : public Dock {
public:
	DockFortuneQuestButton() : Dock("ui_fortune_quest", "btnFortuneQuestRight", Right, 1000) {}
	void OnStart() override { ShowWhileElsewhere(); }
	void OnChange(Args) { ShowWhileElsewhere(); }
	int64_t SecondsLeft() const override { return Quest::Inst().MainModel.leftTime; }
	void OnTimeOver() override { Hide(); }

private:
	void ShowWhileElsewhere()
	{
		const QuestStage *stage = Quest::Inst().TaskListModel();
		SetVisible(stage && stage->ShowButton() && !Quest::Inst().IsShowingReward());
	}
};

DOCK(DockFortuneQuest, "slots_game")
{
	ON_EVENT("EVT_FORTUNE_QUEST_GUIDE_END", OnChange);
	ON_EVENT("EVT_FORTUNE_QUEST_SHOW", OnChange);
	ON_EVENT("EVT_SLOTS_GUIDE_TASK_LIST_UPDATE", OnChange);
}

DOCK(DockFortuneQuestButton, "slots_game")
{
	ON_EVENT("EVT_FORTUNE_QUEST_GUIDE_END", OnChange);
	ON_EVENT("EVT_FORTUNE_QUEST_SHOW", OnChange);
	ON_EVENT("EVT_SLOTS_GUIDE_TASK_LIST_UPDATE", OnChange);
}
}

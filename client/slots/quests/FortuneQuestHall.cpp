/*
 * Shows the quest's button in the hall while there is a current stage, and opens what is due
 * there. Arrival and later events both update the button and check for the wheel, but only arrival
 * queues the player's goal.
 */
#include "FortuneQuestHall.h"

#include "SlotFortuneQuestModel.h"
#include "client/models/SlotsLevelModel.h"
#include "client/slots/hall/LobbySwitchButtons.h"
#include "client/ui/notices/PopUpQueue.h"
#include "client/ui/windows/Popup.h"

namespace NS_SLOTS {
void FortuneQuestHall::OnStart()
{
	ShowWhileRunning();
	OpenDueWheel();
	// Opens after everything else that is shown on arrival.
	if(SlotFortuneQuestModel::Inst().HasGoal())
		PopUpQueue::Add(PopUpQueue::NEWS, &FortuneQuestHall::TriggerNextView);
}

void FortuneQuestHall::OnChange()
{
	ShowWhileRunning();
	OpenDueWheel();
}

int64_t FortuneQuestHall::SecondsLeft() const { return SlotFortuneQuestModel::Inst().MainModel().leftTime; }

// A goal that matches none of the three opens nothing.
void FortuneQuestHall::TriggerNextView()
{
	const Text goal = SlotFortuneQuestModel::Inst().TakeGoal();
	if(goal == QuestGoal::FISH)
		TriggerFish();
	else if(goal == QuestGoal::DAILY_MISSION)
		TriggerDailyTask();
	else if(goal == QuestGoal::FEAST)
		Popup::Show("slots_caiquan", "caiquan");
}

void FortuneQuestHall::ShowWhileRunning() { SetVisible(SlotFortuneQuestModel::Inst().TaskListModel() != nullptr); }

void FortuneQuestHall::OpenDueWheel()
{
	if(!SlotFortuneQuestModel::Inst().IsWheelDue())
		return;
	// OnChange can run again before the queued window opens, so the model learns of the offer now
	// and not when the wheel appears.
	SlotFortuneQuestModel::Inst().OfferWheel();
	PopUpQueue::Add(PopUpQueue::ARRIVAL, [] { Popup::Show("ui_fortune_quest", "fortune_quest_wheel"); });
}

void FortuneQuestHall::TriggerFish() { SlotsFishEnter::GoToLobby(); }

// With the daily dash closed, this goal is dropped without a window.
void FortuneQuestHall::TriggerDailyTask()
{
	if(SlotsLevelModel::Inst().IsDailyDashOpen())
		Popup::Show("slots_daily_dash", "daily_dash_main");
}

REFLECT(FortuneQuestHallButton, PopupButton) {}

DOCK(FortuneQuestHall, "slots_hall")
{
	ON_EVENT("evt_hall_data", OnChange);
	ON_EVENT("EVT_SLOTS_GUIDE_TASK_LIST_UPDATE", OnChange);
}
}

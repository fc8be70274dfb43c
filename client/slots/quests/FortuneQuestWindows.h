// The windows of the quest: its beginning, a machine's tasks, their end, the last reward, and what comes next.
#pragma once

#include "FortuneQuestTaskList.h"
#include "client/ui/windows/SpinLockingWindow.h"

namespace NS_SLOTS {
// The quest begins. Opens after the guide.
class FortuneQuestStart : public SpinLockingWindow {
public:
	void OnStart() override;
	void GoFortuneQuestMain();
};

class FortuneQuestRule : public SpinLockingWindow {
public:
	void CloseButtonClick() { CloseWindow(); }
};

// The tasks at this machine.
class FortuneQuestTaskStart : public SpinLockingWindow {
public:
	void OnStart() override;
	void StartButtonClick() { CloseWindow(); }

	Ref<Node> machine;
	SharedList<Ref<FortuneQuestTaskRow>> taskObj;

protected:
	void OnHide() override;
};

// All tasks are done: the map has the reward.
class FortuneQuestComplete : public SpinLockingWindow {
public:
	void OnStart() override;
	// Opens the map, where the reward waits, also when the player closes the window.
	void KeepGoing();

	Ref<Node> machine;
};

// The last reward.
class FortuneQuestWin : public SpinLockingWindow {
public:
	void OnStart() override;
	void CollectButtonClick();

	Ref<LabelBase> m_CoinCount, m_BCount;
};

// The quest is over; the player chooses what comes next.
class FortuneQuestAllComplete : public SpinLockingWindow {
public:
	void OnStart() override;
	void LetsGo() { GoToHall(QuestGoal::NONE); }
	void GoDailyMission() { GoToHall(QuestGoal::DAILY_MISSION); }
	void GoLotteryTicket() { GoToHall(QuestGoal::FEAST); }
	void GoFish() { GoToHall(QuestGoal::FISH); }
	void GoPearlGift() { GoToMachine(QuestGoal::PEARLS); }
	void GoCompetition() { GoToMachine(QuestGoal::SEASON); }

	Ref<Node> daily, feast, PearlGiftObj, CompetitionObj;

private:
	// The hall then opens that place.
	void GoToHall(const Text &goal);
	// Leads to a machine, where this event's things are collected.
	void GoToMachine(const Text &goal);
};
}

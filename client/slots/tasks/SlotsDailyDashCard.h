#pragma once

#include "FortuneQuestTips.h"
#include "SlotsDailyDashModel.h"
#include "TaskCard.h"

namespace NS_SLOTS {
// The current task of a chain, or the words that all tasks are done.
class SlotsDailyDashCard : public TaskCard {
public:
	// The rewards, by the numbers of their buttons.
	enum { COINS, POINTS };

	void OnEnable() override { ShowCurrentTask(); }
	void ShowCurrentTask();
	// A tap on the coins or the points explains them; a tap elsewhere closes the text.
	void OnBtnIcon(int reward);
	void OnEvtHideDailyAndSuperDesc(Args args);

	// The card shows the super task, not that of the day.
	bool isSuper = false;
	// Either the current task is shown, or the words that all are done.
	Ref<Node> taskPart, donePart;
	// Covers the super task while tasks of the day are left.
	Ref<Node> lockPart;
	Ref<LabelBase> countdown;
	// One node for each task of the day; finished ones have a check.
	SharedList<Ref<Node>> steps;
	Ref<FortuneQuestTips> reward_desc;

private:
	void CountDown();
	const SlotsDailyDashChain &Chain() const { return SlotsDailyDashModel::Chain(isSuper ? DashTasks::SUPER : DashTasks::DAILY); }
};
}

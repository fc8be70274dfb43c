/*
 * Puts the quest beside the reels in one of two forms: the task list at the quest's own machine,
 * or a button at the others that leads there. Both share a base that decides whether to show, once
 * at the start and again on each quest event. They ask the stage opposite questions about the
 * machine, so they are not due together.
 */
#include "SlotFortuneQuestModel.h"
#include "client/core/EventCenter.h"
#include "client/ui/docks/Dock.h"
#include "client/ui/notices/PopUpQueue.h"
#include "engine/reflect/Reflect.h"

namespace Rivu {
using NS_SLOTS::SlotFortuneQuestModel;
using NS_SLOTS::FQTaskListModel;

// The quest beside the reels.
class QuestMachineDock : public Dock {
public:
	using Kind = QuestMachineDock;
	using Dock::Dock;
	void OnStart() override { ShowWhileDue(); }

	void ShowWhileDue()
	{
		const FQTaskListModel *stage = SlotFortuneQuestModel::Inst().TaskListModel();
		// The stage is tested first because there may be none, and IsDue needs one. While a reward
		// is being shown the dock stays away.
		SetVisible(stage && IsDue(*stage) && !SlotFortuneQuestModel::Inst().IsShowingReward());
	}

protected:
	virtual bool IsDue(const FQTaskListModel &stage) const = 0;
};

// The quest's tasks at its machine, until the reward is claimed.
class DockFortuneQuest : public QuestMachineDock {
public:
	DockFortuneQuest() : QuestMachineDock("ui_fortune_quest", "fortune_quest_task_list", Right, 1000) {}
	bool TakesWholeSide() const override { return true; }

	void OnStart() override
	{
		constexpr float ARRIVAL_SECONDS = 2;
		QuestMachineDock::OnStart();
		// A goal is left over from the end of the quest. The pointer waits two seconds after the
		// dock has started.
		if(SlotFortuneQuestModel::Inst().HasGoal())
			CallIn(&DockFortuneQuest::PointAtGoal, ARRIVAL_SECONDS);
	}

	// Points at the button that the player has chosen at the end of the quest.
	void PointAtGoal()
	{
		// Waits for its turn among the popups. The goal is taken when that turn comes, not when it
		// is queued.
		PopUpQueue::Add(PopUpQueue::NEWS,
			[] { EventCenter::Trigger("EVT_FORTUNE_QUEST_NEXT", {SlotFortuneQuestModel::Inst().TakeGoal()}); });
	}

protected:
	// At the right machine this still fails until the guide is over, and then neither dock is
	// shown.
	bool IsDue(const FQTaskListModel &stage) const override { return stage.show(); }
};

// Leads to the quest's machine from the others.
class DockFortuneQuestButton : public QuestMachineDock {
public:
	DockFortuneQuestButton() : QuestMachineDock("ui_fortune_quest", "btnFortuneQuestRight", Right, 1000) {}
	int64_t SecondsLeft() const override { return SlotFortuneQuestModel::Inst().MainModel().leftTime; }
	// Hides by itself when the time runs out, without waiting for an event.
	void OnTimeOver() override { Hide(); }

protected:
	bool IsDue(const FQTaskListModel &stage) const override { return stage.ShowButton(); }
};

// Both docks get these events through their base, and each event makes them decide anew.
REFLECT(QuestMachineDock, Dock)
{
	ON_EVENT("evt_fortune_quest_guide_end", ShowWhileDue);
	ON_EVENT("EVT_FORTUNE_QUEST_SHOW", ShowWhileDue);
	ON_EVENT("EVT_SLOTS_GUIDE_TASK_LIST_UPDATE", ShowWhileDue);
}

DOCK(DockFortuneQuest, "slots_game") {}
DOCK(DockFortuneQuestButton, "slots_game") {}
}

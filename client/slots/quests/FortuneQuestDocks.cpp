// Beside the reels: what the quest asks for at this machine, or the way to its own.
#include "Dock.h"
#include "SlotFortuneQuestModel.h"

namespace Rivu {
using Quest = NS_SLOTS::SlotFortuneQuestModel;

class DockFortuneQuest : public Dock {
public:
	DockFortuneQuest() : Dock("ui_fortune_quest", "fortune_quest_task_list", Right, 1000) {}
	void OnStart() override
	{
		Quest::Inst().ShowRight = true;
		OnChange({});
	}
	void OnChange(Args)
	{
		const NS_SLOTS::FQTaskListModel *list = Quest::Inst().TaskListModel();
		SetVisible(list && list->show());
	}
	int64_t SecondsLeft() const override { return Quest::Inst().MainModel.leftTime; }
};

// Stays when it has come.
class DockFortuneQuestButton : public Dock {
public:
	DockFortuneQuestButton() : Dock("ui_fortune_quest", "btnFortuneQuestRight", Right, 1000) {}
	void OnStart() override { OnChange({}); }
	void OnChange(Args)
	{
		const NS_SLOTS::FQTaskListModel *list = Quest::Inst().TaskListModel();
		if(list && list->ShowButton())
			Show();
	}
	int64_t SecondsLeft() const override { return Quest::Inst().MainModel.leftTime; }
};

DOCK(DockFortuneQuest, "slots_game") { HEARS("EVT_FORTUNE_QUEST_SHOW", OnChange); }
DOCK(DockFortuneQuestButton, "slots_game") { HEARS("EVT_FORTUNE_QUEST_SHOW", OnChange); }
}

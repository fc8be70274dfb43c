/*
 * Shows the guide's tasks in a dock beside the reels, and announces the quest once no guide task
 * is left. Task events show the dock and, the first time, load a panel that the next spin
 * destroys. Stage list events queue the start window.
 */
#include "FortuneQuestGuide.h"

#include "SlotFortuneQuestModel.h"
#include "client/View.h"
#include "client/ui/notices/PopUpQueue.h"
#include "client/ui/windows/Popup.h"

namespace NS_SLOTS {
void FortuneQuestGuide::OnQuestStages()
{
	if(isQuestAnnounced || !visible || SlotFortuneQuestModel::Inst().CanShowGuideTask() || !SlotFortuneQuestModel::Inst().TaskListModel())
		return;
	// The guide is over: now the quest itself begins.
	isQuestAnnounced = true;
	PopUpQueue::Add(PopUpQueue::ARRIVAL, [] {
		const FQTaskListModel *stage = SlotFortuneQuestModel::Inst().TaskListModel();
		if(stage && stage->IsAhead())
			Popup::Show("ui_fortune_quest", "fortune_quest_start");
	});
}

// This never hides the dock. That is left to the guide's end event, which PayTask sends after the
// last reward has been shown.
void FortuneQuestGuide::ShowTasks()
{
	const bool isOn = SlotFortuneQuestModel::Inst().CanShowGuideTask();
	if(isOn)
		Show();
	if(!isOn || !SlotFortuneQuestModel::FirstShowGuidTask())
		return;
	SlotFortuneQuestModel::SetGuideTaskShown();
	if(Ref<Node> place = FindByTag("Guide"))
		PanelObject = Asset::LoadPrefab(place, "ui_fortune_quest", "Panel");
}

void SpinGuideShade::BringForward(bool on)
{
	for(const char *tag : {"GuideTask", "GuideWords", "GuideButton"}) {
		Ref<Node> part = FindByTag(tag);
		if(!part)
			continue;
		Ref<Canvas> canvas = part->GetOrAdd<Canvas>();
		// The bool also serves as the order: 1 while the shade exists, 0 afterwards.
		canvas->overrideSorting = on;
		canvas->order = on;
	}
}

REFLECT(SpinGuideShade, Component) {}

DOCK(FortuneQuestGuide, "slots_game")
{
	ON_EVENT("EVT_SLOTS_GUIDE_TASK_UPDATE", OnGuideTasks);
	ON_EVENT("EVT_SLOTS_GUIDE_TASK_LIST_UPDATE", OnQuestStages);
	ON_EVENT("evt_fortune_quest_guide_end", OnGuideEnd);
	ON_EVENT("evt_start_spin", OnStartSpin);
}
}

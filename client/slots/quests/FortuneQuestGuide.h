// The guide's tasks at the first machine. FortuneQuestGuide is the place beside the reels, and FortuneQuestQuideTask the task that stands
// there.
#pragma once

#include "SlotFortuneQuestModel.h"
#include "client/ui/docks/Dock.h"
#include "client/ui/widgets/TaskProgress.h"

namespace NS_SLOTS {
// Visible while the guide has tasks left. The first time, the machine is darkened until the first spin.
class FortuneQuestGuide : public Rivu::Dock {
public:
	FortuneQuestGuide() : Dock("ui_fortune_quest", "fortune_quest_guide_task", Right, 999) {}
	bool TakesWholeSide() const override { return true; }
	void OnStart() override { ShowTasks(); }
	void OnTasks(Args) { ShowTasks(); }
	void OnQuest(Args);
	void OnEnd(Args) { Hide(); }
	void OnStartSpin(Args);

private:
	void ShowTasks();

	Ref<Node> PanelObject;
	bool isQuestAnnounced = false;
};

// Covers the machine until the first spin. What the player needs for it stands before the shade.
class SpinGuideShade : public Component {
public:
	void OnFrame() override { BringForward(true); }
	void OnDestroy() override { BringForward(false); }

private:
	static void BringForward(bool on);
};

// A task of the guide: a ring that fills after each spin, and pays coins when it is full.
class FortuneQuestQuideTask : public Component {
public:
	void OnStart() override;
	void OnDestroy() override { SlotFortuneQuestModel::Inst().SetShowingReward(false); }
	void OnTaskProgress(Args) { QueueTurn(); }
	void OnSpinShown(Args);
	void OnPaid(Args);

	Ref<TaskProgress> gauge;
	// The task's text before its number.
	Ref<LabelBase> content1;
	// The task's number.
	Ref<LabelBase> content2;
	// The task's text after its number.
	Ref<LabelBase> content3;
	Ref<Node> coinLizi;
	// Tells beside the ring what a task has paid.
	Ref<Node> tipsGo;
	Ref<LabelBase> tips1, tips2;

private:
	// After a spin, the ring waits for its turn to show what has changed.
	void QueueTurn();
	void SetContent(const FQQuideTask &task);
	static void ShowTips(const Text &first, const Text &second);
	void ShowNextTask(const FQQuideTask &last);
	// Requests the reward, and shows it when it has come.
	Routine PayTask(FQQuideTask task);
	Routine ShowReward(int32_t taskId, Rewards paidRewards);
};
}

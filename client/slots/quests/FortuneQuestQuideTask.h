#pragma once

#include "SlotFortuneQuestModel.h"
#include "client/ui/widgets/TaskProgress.h"

namespace NS_SLOTS {
// A task of the guide: a ring that fills after each spin, and pays coins when it is full.
class FortuneQuestQuideTask : public Component {
public:
	void OnStart() override;
	// After a spin, the ring waits for its turn to show what has changed.
	void QueueTurn();
	void OnSpinShown();
	void OnPaid();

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
	void SetContent(const FQQuideTask &task);
	static void ShowTips(const Text &first, const Text &second);
	void ShowNextTask(const FQQuideTask &last);
	// Requests the reward, and shows it when it has come.
	Routine PayTask(FQQuideTask task);
	Routine ShowReward(int taskId, Rewards paidRewards);
};
}

#pragma once

#include "SlotFortuneQuestModel.h"
#include "client/slots/tasks/FortuneQuestTips.h"
#include "client/slots/tasks/TaskCard.h"

namespace NS_SLOTS {
// A task of the quest, in the list and in the window that introduces it.
class FortuneQuestTaskRow : public TaskCard {
public:
	void Show(const FQTask &task);
	// Shows one row for each task of the stage, and hides the others.
	static void Fill(const SharedList<Ref<FortuneQuestTaskRow>> &rows, const FQTaskListModel *stage, bool isOpen = true);
	// Explains the task.
	void ShowOrHideTips() { tips->ShowOrHideTips(node, explanation); }

	// The icons are named after the kinds of tasks.
	Ref<Node> icons, done;
	// The explanation of a task. Only the rows of the list beside the reels have one.
	Ref<FortuneQuestTips> tips;

private:
	Text explanation;
};

// The quest's tasks at this machine, beside the reels. The list leads to the map when all is done.
class FortuneQuestTaskList : public Component {
public:
	void OnStart() override;
	// After a spin, the list waits for its turn to show what has changed.
	void QueueTurn();
	void OnSpinShown();
	void OnStartSpin() { hasSpun = true; }
	void MainUIButtonClick();
	void ArrowButtonClick();
	// After the introduction, the list explains the tasks once more.
	void OnEventHideStartPop();

	SharedList<Ref<FortuneQuestTaskRow>> taskObj;
	Ref<Node> listBg, arrowObj;
	Ref<LabelBase> leftTimeLabel;

private:
	void SetTime();
	void UpdateItemViews();
	void UpdateHeight();
	void QueueDoneNotice();
	void QueueIntroduction();

	// Whether the list is unfolded.
	bool listStage = true;
	// The player has spun since the list appeared, and needs no introduction.
	bool hasSpun = false;
};
}

#pragma once

#include "FortuneQuestTips.h"
#include "SlotFortuneQuestModel.h"
#include "TaskCard.h"

namespace NS_SLOTS {
// One thing to do, in the list and in the window that begins it.
class FortuneQuestTaskRow : public TaskCard {
public:
	void Show(const FQTask &task);
	// One for each task of that machine, the others are hidden.
	static void Fill(const List<Ref<FortuneQuestTaskRow>> &rows, const FQTaskListModel *list, bool isOpen = true);
	// What it asks for.
	void ShowOrHideTips() { tips->ShowOrHideTips(node, what); }

	// One for each kind, named like it.
	Ref<Node> icons, done;
	// Only the list has it.
	Ref<FortuneQuestTips> tips;

private:
	Text what;
};

// Beside the reels: what the quest asks for at this machine. It moves after each spin, and leads to the map when all is done.
class FortuneQuestTaskList : public Component {
public:
	void OnStart() override;
	void OnListUpdate(Args);
	void OnTurn(Args);
	void OnStartSpin(Args) { hasSpun = true; }
	void MainUIButtonClick();
	void ArrowButtonClick();
	void SetTime();
	// Whoever has just read what there is to do finds it again here.
	void OnEventHideStartPop(Args);

	List<Ref<FortuneQuestTaskRow>> taskObj;
	Ref<Node> listBg, arrowObj;
	Ref<Lettering> leftTimeLabel;

private:
	void UpdateItemViews();
	void UpdateHeight();
	void TellDone() const;
	void ShowTheWay();

	bool listStage = true, hasSpun = false;
};
}

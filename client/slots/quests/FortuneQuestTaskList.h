#pragma once

#include "FortuneQuestTips.h"
#include "SlotFortuneQuestModel.h"
#include "TaskCard.h"

namespace NS_SLOTS {
// One thing to do, in the list and in the window that begins it.
class FortuneQuestTaskRow : public TaskCard {
public:
	void Show(const FQTask &task);
	static Text Describe(const FQTask &task);

	// One for each kind, named like it.
	Ref<Node> icons, done;
};

// Beside the reels: what the quest asks for at this machine. It moves after each spin, and leads to the map when all is done.
class FortuneQuestTaskList : public Component {
public:
	void OnStart() override;
	void OnListUpdate(Args);
	void OnTurn(Args);
	void MainUIButtonClick();
	void ArrowButtonClick();
	// What that row asks for.
	void ShowOrHideTips(int row);
	void SetTime();

	List<Ref<FortuneQuestTaskRow>> taskObj;
	Ref<Node> listBg, arrowObj;
	Ref<Lettering> leftTimeLabel;
	Ref<FortuneQuestTips> tips;

private:
	void UpdateItemViews();
	void UpdateHeight();
	Routine ShowCompleteView();

	bool listStage = true;
};
}

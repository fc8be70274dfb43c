// The daily tasks, and five boxes that their points open. The last box holds a draw.
#pragma once

#include "ActivityDailyTask.h"
#include "client/luck/LoopFlash.h"
#include "client/ui/windows/WindowBase.h"

namespace Rivu {
// One of the five boxes.
class DailyTaskBox : public Component {
public:
	// If the box cannot be opened, shows its content.
	void OnBtnOpen();
	void Show();

	// The number of the box, from 1 on.
	int32_t level = 0;
	Ref<Label> points;
	// Closed, ready to be opened, and taken.
	List<Ref<Node>> states;
};

// A task, with its progress and its points.
class DailyTaskItem : public Component {
public:
	void SetData(const ActivityDailyTask::Item &item);

	Ref<Image> icon, process;
	Ref<LabelBase> task, reward, count;
	// Marks a finished task.
	Ref<Node> finish;
};

// The page with the tasks and the boxes.
class DailyTask : public Component {
public:
	void OnStart() override;
	void OnEvtShow(Args) { ShowTasks(); }
	void OnEvtRefresh(Args) { ShowBoxes(); }
	void OnEvtGetReward(Args);

	List<Ref<DailyTaskBox>> boxes;
	Ref<Image> slider;
	Ref<Label> activeValue;
	Ref<LongList> scrooView;

private:
	void ShowTasks();
	void ShowBoxes();
	void ShowTask(int i, Ref<Node> row);
};

// A light runs around eight prizes. The draw starts by itself after a countdown.
class DailyTaskLottery : public WindowBase {
public:
	void OnStart() override;
	void OnBtnGo() { RequestDraw(); }
	void OnEvtBigReward(Args args);
	void OnEvtShow(Args);

	Ref<LoopFlash> loopFlash;
	List<Ref<Image>> icons;
	List<Ref<LabelBase>> counts;
	Ref<Button> btnGo;
	// The seconds that are left.
	Ref<LabelBase> countdown;
	// The words beside the seconds.
	Ref<LabelBase> txt;
	// Seconds until the draw starts by itself.
	int seconds = 5;

protected:
	void OnHide() override;

private:
	void CountDown();
	void RequestDraw();
	void Finish();
	// The light runs, or rests on the prize.
	bool IsDrawn() const { return IsPending(&DailyTaskLottery::Finish); }
};
}

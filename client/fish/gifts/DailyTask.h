// The daily tasks, and five boxes that their points open. The last box holds a draw: DailyTaskLottery.
#pragma once

#include "ActivityDailyTask.h"
#include "engine/scene/Component.h"

namespace Rivu {
// One of the five boxes.
class DailyTaskBox : public Component {
public:
	// If the box cannot be opened, shows its content.
	void OnBtnOpen();
	void Show();

	// The number of the box, from 1 on.
	int level = 0;
	Ref<Label> points;
	// Closed, ready to be opened, and claimed.
	SharedList<Ref<Node>> states;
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
	void OnEvtShow() { ShowTasks(); }
	void OnEvtRefresh() { ShowBoxes(); }
	void OnEvtGetReward();

	SharedList<Ref<DailyTaskBox>> boxes;
	Ref<Image> slider;
	Ref<Label> activeValue;
	Ref<LongList> scrooView;

private:
	void ShowTasks();
	void ShowBoxes();
	void ShowTask(int i, Ref<Node> row);
};
}

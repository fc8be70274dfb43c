// The tasks of the day: what is left to do, and five boxes that its points open.
#pragma once

#include "Component.h"

namespace Rivu {
class DailyTaskBox : public Component {
public:
	void OnBtnOpen();

	// From 1 on.
	int32_t level = 0;
	Ref<Label> points;
	// Closed, ready to be opened, and taken.
	List<Ref<Node>> states;
};

class DailyTaskPage : public Component {
public:
	void OnStart() override;
	void OnUpdate(Args);
	void OnReward(Args);

	List<Ref<DailyTaskBox>> boxes;
	Ref<Image> progress;
	Ref<Label> activeValue;
	Ref<LongList> tasks;

private:
	void ShowTask(int i, Ref<Node> row);
};
}

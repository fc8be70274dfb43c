#pragma once

#include "SlotsDailyDashModel.h"
#include "client/ui/windows/WindowBase.h"

namespace NS_SLOTS {
// Finished tasks that are being shown, and their chain.
struct ShownTasks {
	DashTasks which = DashTasks::DAILY;
	FinishedTasks tasks;
	Text DoneText() const { return tasks.DoneText(which); }
};

// A task of the daily dash is done: a short banner first, then the reward.
class SlotsDailyDashCompleteStart : public WindowBase {
public:
	// False when the banner does not open.
	static bool Open(const ShownTasks &done);
	void OnStart() override;

protected:
	void OnHide() override;

private:
	ShownTasks done;
};

// The player takes the reward by a tap, or gets it after a while. The next task stands below.
class SlotsDailyDashComplete : public WindowBase {
public:
	void ShowTasks(const ShownTasks &done);
	void OnBtnContinue() { Collect(); }

	Ref<LabelBase> title, TMP_item1_count, TMP_item2_count;
	Ref<Node> Go_next;
	Ref<LabelBase> TMP_next_task;

protected:
	void OnHide() override;

private:
	void Collect();

	Rewards paid;
};
}

// The way to the daily dash in the hall: how long the day's tasks are still there, or a lock while they are not open.
#pragma once

#include "FortuneQuestTips.h"
#include "Slots.h"

namespace NS_SLOTS {
class SlotsDailyDashInHall : public Component {
public:
	void OnStart() override { RefreshDailyDashShowState({}); }
	void RefreshDailyDashShowState(Args);
	void OnEvtGetTaskInfo(Args);
	void OnBtnMission();
	void Tick();

	Ref<Node> mission_lock, mission_open, dot;
	Ref<Lettering> TMP_countdown;
};

// Tells what opens it.
class SlotsDailyDashLock : public Component {
public:
	void OnBtnLock();

	Ref<FortuneQuestTips> TipsObj;
};
}

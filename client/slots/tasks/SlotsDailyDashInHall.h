#pragma once

#include "FortuneQuestTips.h"
#include "client/slots/messages/Slots.h"

namespace NS_SLOTS {
// The daily dash in the hall: the time left for the day's tasks, or a lock.
class SlotsDailyDashInHall : public Component {
public:
	void OnStart() override { ShowLockOrTime(); }
	void RefreshDailyDashShowState() { ShowLockOrTime(); }
	void OnEvtGetTaskInfo();
	void OnBtnMission();

	Ref<Node> mission_lock, mission_open, dot;
	Ref<LabelBase> TMP_countdown;

private:
	void Tick();
	void ShowLockOrTime();
};

// Tells how to open the daily dash.
class SlotsDailyDashLock : public Component {
public:
	void OnBtnLock();

	Ref<FortuneQuestTips> TipsObj;
};
}

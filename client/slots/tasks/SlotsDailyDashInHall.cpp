/*
 * Shows the daily dash in the hall, either open with a countdown and a dot, or locked. The lock is
 * decided at the start and again with each "evt_hall_data". An open dash requests its data, and
 * the answer sets the dot and starts the countdown, which also calls RenewDash every second. A
 * dock at the bottom brings the button into the hall.
 */
#include "SlotsDailyDashInHall.h"

#include "SlotsDailyDashModel.h"
#include "SlotsTaskSender.h"
#include "client/View.h"
#include "client/models/SlotsLevelModel.h"
#include "client/tables/Readable.h"
#include "client/ui/docks/Dock.h"
#include "client/ui/windows/Popup.h"

namespace NS_SLOTS {
void SlotsDailyDashInHall::OnEvtGetTaskInfo()
{
	dot->SetActive(SlotsDailyDashModel::collectNum() > 0);
	CallNowAndEvery(&SlotsDailyDashInHall::Tick, 1);
}

void SlotsDailyDashInHall::OnBtnMission() { Popup::Show("slots_daily_dash", "daily_dash_main"); }

void SlotsDailyDashInHall::Tick()
{
	TMP_countdown->text = Readable::FormatCountdown(SlotsDailyDashModel::daily().leftTime);
	SlotsTaskSender::RenewDash();
}

void SlotsDailyDashInHall::ShowLockOrTime()
{
	const bool isOpen = SlotsLevelModel::Inst().IsDailyDashOpen();
	mission_open->SetActive(isOpen);
	mission_lock->SetActive(!isOpen);
	// A locked dash sends no request from here.
	if(isOpen)
		SlotsTaskSender::RequestDash();
}

void SlotsDailyDashLock::OnBtnLock() { TipsObj->ShowOrHideTips(node, Config::Str("string_wanchengmeirirenwujiesuo")); }

REFLECT(SlotsDailyDashInHall, Component)
{
	FIELDS(mission_lock, mission_open, dot, TMP_countdown);
	METHODS(OnBtnMission);
	ON_EVENT("evt_hall_data", RefreshDailyDashShowState);
	ON_EVENT("evt_daily_task_system_get_task_info", OnEvtGetTaskInfo);
	// Shares the handler of the task data, so the dot is set anew after either message.
	ON_EVENT("evt_daily_task_system_get_pass_info", OnEvtGetTaskInfo);
}

REFLECT(SlotsDailyDashLock, Component)
{
	FIELDS(TipsObj);
	METHODS(OnBtnLock);
}

class DockDailyDash : public Rivu::Dock {
public:
	DockDailyDash() : Dock("slots_daily_dash", "btnDailyDash", Bottom, 1) {}
	void OnStart() override { Show(); }
};

DOCK(DockDailyDash, "slots_hall") {}
}

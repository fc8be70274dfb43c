/*
 * Sends the requests for new tasks, and holds back repeats while a countdown that has run out
 * still awaits its answer. Views can therefore call the renewals every second.
 */
#include "SlotsTaskSender.h"

#include "SlotsDailyDashModel.h"
#include "SlotsMissionModel.h"
#include "client/core/Cooldown.h"
#include "client/slots/messages/SlotsMsgFactory.h"

namespace NS_SLOTS {
namespace {
	constexpr double RENEWAL_SECONDS = 10;
}

void SlotsTaskSender::RequestDash()
{
	SlotsMsgFactory::RequestSlotsDailyTaskSysTaskInfo();
	SlotsMsgFactory::RequestSlotsDailyTaskSysPassInfo();
}

void SlotsTaskSender::RenewDash()
{
	static Cooldown renewal;
	if(SlotsDailyDashModel::IsTimeOver() && renewal.Begin(RENEWAL_SECONDS))
		RequestDash();
}

void SlotsTaskSender::RenewMissions()
{
	static Cooldown renewal;
	// The cooldown begins only once the day is over, because && stops at a false left side. Being
	// static, it is shared by all callers.
	if(SlotsMissionModel::IsDayOver() && renewal.Begin(RENEWAL_SECONDS))
		SlotsMsgFactory::SlotsDailyTaskGetInfo();
}
}

#include "DayChange.h"

#include "EventCenter.h"
#include "NetSender.h"
#include "ServerClock.h"

namespace Rivu {
void DayChange::ListenNextDay()
{
	Ref<Node> utils = FindByName("Utils");
	if(!utils) {
		utils = NewNode("Utils");
		KeepAcrossScenes(utils);
	}
	Ref<DayChange> waiting = utils->GetOrAdd<DayChange>();
	waiting->StopAll();
	// A little later, so that the server has its new day too.
	DateTime now = ServerClock::GetServerDateTime();
	waiting->Run(&DayChange::WaitNextDay, float(now.Date().AddDays(1) - now) + 5);
}

Routine DayChange::WaitNextDay(float sec)
{
	co_await Seconds(sec);
	EventCenter::Trigger("NEXT_DAY_TRIGGER");
	NetSender::UpdateLotteryTypes();
	NetSender::SendFishMsg("game", "new_activity");
}

REFLECT(DayChange, Component) {}
}

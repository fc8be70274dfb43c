#include "DayChange.h"

#include "CommonSender.h"
#include "NetCenter.h"
#include "client/core/EventCenter.h"
#include "client/core/ServerClock.h"

namespace Rivu {
namespace {
	// The game changes the day a little late, so that the server has changed it, too.
	int64_t Today()
	{
		constexpr int DELAY_SECONDS = 5;
		return int64_t(ServerClock::NowSeconds() - DELAY_SECONDS) / DateTime::DAY_SECONDS;
	}
}

void DayChange::ListenNextDay()
{
	Ref<Node> utils = FindByName("Utils");
	if(!utils) {
		utils = NewNode("Utils");
		KeepAcrossScenes(utils);
	}
	utils->GetOrAdd<DayChange>();
	// The device's clock may have been set back.
	if(!day || *day > Today())
		day = Today();
}

void DayChange::AnnounceNewDay()
{
	if(!day || *day >= Today() || !NetCenter::IsOnline())
		return;
	day = Today();
	EventCenter::Trigger("NEXT_DAY_TRIGGER");
	NetSender::RequestNextActivities();
}

REFLECT(DayChange, Component) {}
}

#pragma once

#include "ServerClock.h"
#include "engine/system/Settings.h"

namespace Rivu {
// For what happens once a day: the setting keeps the day on which it happened last, also over a restart.
struct DailyMark {
	Text setting;

	bool IsFromToday() const { return Settings::GetText(setting) == Today(); }
	void SetToday() const { Settings::SetText(setting, Today()); }

private:
	static Text Today() { return std::to_string(ServerClock::Today()); }
};
}

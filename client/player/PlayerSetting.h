#pragma once

#include "Me.h"
#include "client/core/ServerClock.h"
#include "engine/system/Settings.h"

namespace Rivu {
// A setting that this device keeps for each of its players: what one has seen or agreed to is new to the next.
struct PlayerSetting {
	// The key's text before and after the player's id. Players have values stored under these texts, so they stay.
	Text beforeId;
	Text afterId{};

	int64_t GetInt(int64_t defaultValue = 0) const { return Settings::GetInt(Key(), defaultValue); }
	Text GetText() const { return Settings::GetText(Key()); }
	void SetInt(int64_t value) const { Settings::SetInt(Key(), value); }
	void SetText(const Text &value) const { Settings::SetText(Key(), value); }

	// For what happens once a day: the setting keeps the day on which it happened last, also over a restart.
	bool IsFromToday() const { return GetText() == Today(); }
	void SetToday() const { SetText(Today()); }

	Text Key() const { return beforeId + std::to_string(Me::userId()) + afterId; }

private:
	static Text Today() { return std::to_string(ServerClock::Today()); }
};
}

#pragma once

#include "SimulatedPlayer.h"
#include "engine/core/Error.h"
#include "engine/scene/Time.h"

namespace Rivu {
// The reports of the program `week`. Each has a source of its own.

constexpr SimulatedPlayer::Style CASUAL_WITHOUT_DOLLARS{.name = "casual", .minutesPerDay = 25, .shareAtMachines = 0.4};
constexpr int DAYS_PER_MONTH = 30;

// `players` of that style play one after the other, and all begin at the same moment of the sandbox's time. `report` gets each after
// the last day.
template <class F> void PlayEach(const SimulatedPlayer::Style &style, int players, int days, F report)
{
	const double beginning = Sandbox::StartTime() + Time::RealTime();
	for(int seed = 1; seed <= players; ++seed) {
		// The clock has gone on while the previous players played.
		Sandbox::SetStartTime(beginning - Time::RealTime());
		SimulatedPlayer player(style, unsigned(seed), days);
		player.Play();
		report(player);
		Log::TakeLines();
	}
	Sandbox::SetStartTime(beginning - Time::RealTime());
}

// Prints the largest gains and losses, divided by `times`.
void PrintSources(const char *title, const std::map<Text, int64_t> &gainsBySource, int64_t times = 1);

// The first week: what it has brought, and what was not met. In detail also each player's days.
void PrintWeek(const SimulatedPlayer::Style &style, int players, bool isInDetail);
// The value of a day's gifts to casual players who never pay.
void PrintGifts(int players);
// How far players come in a month who never pay. `onlyMinutes` leaves out all who play for another time a day.
void PrintMonth(int players, std::optional<double> onlyMinutes);
// Half a year: cannons, diamonds and crystals.
void PrintHalfYear(int players, double minutesPerDay);
// Which event is open on which day of a year.
void PrintYear();
}

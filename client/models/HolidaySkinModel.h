#pragma once

#include "client/core/PerPlayer.h"
#include "engine/core/Shared.h"

namespace Rivu {
struct GameData;

// Holiday skin of the competition's pictures.
struct HolidaySkinModel : Shared {
	enum Holiday { NO_HOLIDAY, ALL_SAINTS_DAY, CHRISTMAS };
	static Holiday CurrentHoliday();
	// The suffix of the holiday's text keys, such as "_christmas"; empty on other days.
	static Text CompetitionType();
	static void Apply(const GameData &msg);

	// The server's number of the current holiday.
	static inline PerPlayer<Text, HolidaySkinModel> CompetitionValue = "0";
};
}

#pragma once

#include "client/core/Holiday.h"
#include "client/core/PerPlayer.h"
#include "engine/core/Shared.h"

namespace Rivu {
struct GameData;

// Holiday skin of the season's pictures.
struct HolidaySkinModel : Shared {
	// The suffix of the holiday's text keys, such as "_christmas"; empty on other days.
	static Text CompetitionType();
	static void Apply(const GameData &msg);

	static inline PerPlayer<Holiday, HolidaySkinModel> holiday = Holiday::NONE;
};
}

#pragma once

#include "PerPlayer.h"
#include "Shared.h"

namespace Rivu {
struct GameData;

// Holiday skin of the contest's pictures.
struct HolidaySkinModel : Shared {
	// Suffix of the pictures' names; empty on other days.
	static Text CompetitionType();
	static void ReadFrom(const GameData &msg);

	static inline PerPlayer<Text> CompetitionValue = "0";
};
}

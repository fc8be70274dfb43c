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

	// The server's number of the present holiday: 1 is All Saints' Day, 2 is Christmas.
	static inline PerPlayer<Text> CompetitionValue = "0";
};
}

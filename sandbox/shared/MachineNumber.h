/*
 * Names the numbers of the slot machines, and gathers them in one array for code that goes through
 * them all.
 */
#pragma once

namespace Rivu {
// Slot machines by their numbers in sandbox/slots/hall.json. Messages call them `gameId`.
struct MachineNumber {
	static constexpr int FORTUNE_BOWL = 63;
	static constexpr int LION_GOLD = 308;
	static constexpr int FRUIT_STAND = 309;
	static constexpr int DRAGON_DRUM = 310;
	static constexpr int DRAGON_DANCE = 311;
	static constexpr int CANDY_SNOW = 312;
	static constexpr int DRAGON_TIDE = 313;
	static constexpr int MOON_RABBIT = 314;
	static constexpr int JADE_EMPEROR = 315;
	static constexpr int PIGGY_VAULT = 316;
	// Repeats the constants by hand: a new machine has to be added here too, or loops over the
	// array miss it.
	static constexpr int ALL[] = {
		FORTUNE_BOWL, LION_GOLD, FRUIT_STAND, DRAGON_DRUM, DRAGON_DANCE, CANDY_SNOW, DRAGON_TIDE, MOON_RABBIT, JADE_EMPEROR, PIGGY_VAULT};
};
}

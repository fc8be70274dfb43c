/*
 * Gives names to fish numbers so that code can compare with them; it holds constants and no logic.
 */
#pragma once

namespace Rivu {
// The fish that the code itself knows, by their numbers in the table, content/config/ct_fish.
struct FishKind {
	// The numbers have gaps, here 1104 for one, so counting from one constant to another also
	// meets numbers without a name.
	static constexpr int BLUEFIN = 1101;
	static constexpr int CLOWNFISH = 1102;
	static constexpr int SHRIMP = 1103;
	static constexpr int CRAB = 1105;
	static constexpr int SEA_TURTLE = 1106;
	static constexpr int CORAL_PERCH = 1115;
	static constexpr int SHARK = 1201;
	static constexpr int GOLDEN_SHARK = 1203;
	static constexpr int GOLDEN_WHALE = 1205;

	// Special fish: most of them bring a weapon.
	static constexpr int DRILL_CRAB = 1401;
	// The numbers 1404 and 1405 have no name here, so the special fish are no closed range either.
	static constexpr int BOMB_CRAB = 1402;
	static constexpr int HAMMER_CRAB = 1403;
	// Brings a greater drill.
	static constexpr int SUPER_DRILL_CRAB = 1406;
	static constexpr int GOLDEN_PALM = 1409;
	static constexpr int DRAGON_PLATE = 1410;

	// Bosses.
	static constexpr int PHOENIX = 1501;
	static constexpr int MERMAID = 1502;
	static constexpr int SKY_HOUND = 1503;
	static constexpr int IRON_SHARK = 1504;
	static constexpr int ANGLER = 1505;
	static constexpr int DRAGON_TURTLE = 1506;
	static constexpr int STORM_DRAGON = 1508;
	static constexpr int GOLDEN_PIG = 1509;
	static constexpr int FIRE_DRAGON = 1510;
	static constexpr int GOD_OF_WEALTH = 1512;
	static constexpr int BULL_DEMON = 1525;
	static constexpr int NINE_TAILED_FOX = 1526;
	static constexpr int PIG_MARSHAL = 1527;
	static constexpr int LOTUS_PRINCE = 1528;
	static constexpr int MONKEY_KING = 1529;
	// This boss and the next lie outside the 1500s: a test for 1501 to 1529 would miss both.
	static constexpr int SEA_BEAST = 1601;
	static constexpr int SUNKEN_CHEST = 1801;
};
}

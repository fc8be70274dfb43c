#pragma once

namespace Rivu {
// The fish that the code itself knows, by their numbers in the table, content/config/ct_fish.
struct FishKind {
	static constexpr int GOLDEN_PALM = 1409, DRAGON_PLATE = 1410;

	static constexpr int PHOENIX = 1501, MERMAID = 1502, SKY_HOUND = 1503, IRON_SHARK = 1504, ANGLER = 1505, DRAGON_TURTLE = 1506,
						 STORM_DRAGON = 1508, GOLDEN_PIG = 1509, FIRE_DRAGON = 1510, GOD_OF_WEALTH = 1512, BULL_DEMON = 1525,
						 NINE_TAILED_FOX = 1526, PIG_MARSHAL = 1527, LOTUS_PRINCE = 1528, MONKEY_KING = 1529, SEA_BEAST = 1601,
						 SUNKEN_CHEST = 1801;
};
}

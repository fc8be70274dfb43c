#pragma once

namespace Rivu {
// Cannons, from the weakest to the strongest, as servers number them.
struct CannonLevel {
	static constexpr int FIRST = 2101;
	// Players know a cannon by its multiple, the coins that it costs a shot.
	static constexpr int X20 = 2102, X30 = 2103, X40 = 2104, X50 = 2105, X60 = 2106, X80 = 2108;
	static constexpr int X100 = 2110, X200 = 2112, X300 = 2114, X400 = 2115, X500 = 2116, X700 = 2118, X800 = 2119, X900 = 2120;
	static constexpr int X1000 = 2121, X1500 = 2123, X1800 = 2124, X2000 = 2125, X2500 = 2126, X3000 = 2127, X4000 = 2129;
	static constexpr int X5000 = 2130, X7000 = 2132, X8000 = 2133, X9000 = 2134;
	static constexpr int X10000 = 2136, X12000 = 2137, X18000 = 2140, X20000 = 2141, X25000 = 2142, X35000 = 2144;
	static constexpr int X50000 = 2147, X75000 = 2148, X100000 = 2149, X500000 = 2157;
	static constexpr int WITH_SECOND_SKIN = X300;
	// The last cannon that is bought. With it the forge opens, where all stronger ones are made.
	static constexpr int WITH_FORGE = X10000;
	// The first cannon with which fury lasts longer.
	static constexpr int WITH_LONGER_FURY = X20000;
	// The first cannon with which each day brings a summon.
	static constexpr int WITH_DAILY_SUMMON = X50000;
	// The last cannon unless the extended forge is open.
	static constexpr int LAST = X100000;
	static constexpr int LAST_OF_EXTENDED_FORGE = X500000;
};
}

#pragma once

namespace Rivu {
// The looks of a cannon, as servers number them.
struct SkinId {
	// The two skins that come with the cannons.
	static constexpr int FIRST = 1, SECOND = 2;
	// Each VIP level brings one.
	static constexpr int OfVip(int level) { return 10 + level; }
	// Skins that are items.
	static constexpr int VIOLET_WAVE = 3;
	static constexpr int BLUE_TIDE = 4;
	static constexpr int OF_FIRST_PURCHASE = 100;
	static constexpr int DRAGONHEAD = 108;
	// The rare skin that changes its look when upgraded.
	static constexpr int GUARDIAN = 109;
	static constexpr int HORNET = 110;
	static constexpr int GOD_OF_WEALTH = 111;
	static constexpr int THUNDERER = 113;
};
}

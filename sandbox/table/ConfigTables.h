// What the server of a fish table reads from the same tables as its clients.
#pragma once

#include "Texts.h"

namespace Rivu {
struct ConfigTables {
	// A number out of any of the tables, 0 when it is not there.
	static int Cell(const Text &table, const Text &column, int id);
	static int Cost(int weaponId) { return Cell("ct_weapon", "weapon_cost", weaponId); }
	// Of an item, in diamonds.
	static int Price(int itemId) { return Cell("ct_item", "price", itemId); }
	// What the books call an item of the tables.
	static Text Thing(int itemId);
	// 3 for bonus fish, 5 for bosses.
	static int Type(int fishResId) { return Cell("ct_fish", "fish_type", fishResId); }
	// What tasks call it, "golden" or "bomb"; empty for most.
	static Text Family(int fishResId);
	// What a fish may give, in multiples of the shot; none for one that nobody can catch. The higher, the rarer: each is
	// LUCK times as likely as the one before it.
	static const std::vector<int> &Multiples(int fishResId);
	static constexpr double LUCK = 1 / 3.;
	static double MeanMultiple(int fishResId);
	// The fish that a track brings, in the order of their numbers, and how long after its start each of them comes and has gone.
	struct Swim {
		int kind;
		double enters, leaves;
	};
	static const std::vector<Swim> &Track(const Text &name);
};
}

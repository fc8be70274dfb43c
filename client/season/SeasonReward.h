#pragma once

#include "engine/core/JsonFields.h"

namespace Rivu {
// A reward of a season or of the pearl activity: an item, or a chest.
struct SeasonReward : Shared {
	void Read(const Json &in) { READ(in, name, count, range, content); }
	bool IsChest() const { return !content.IsEmpty(); }

	// How messages call the item.
	Text name;
	int64_t count = 0;
	// The least and the most that there can be, when the count is not known yet.
	std::vector<int64_t> range;
	// What is in the chest.
	SharedList<Obj<SeasonReward>> content;
};
using SeasonRewards = SharedList<Obj<SeasonReward>>;
}

#pragma once

#include "SeasonItem.h"
#include "engine/core/Texts.h"

namespace Rivu {
// How the items of a season look, and what players call them. On holidays, pearls are something else.
struct SeasonItemLook {
	static Text Icon(SeasonItem type);
	static Text Name(SeasonItem type);
	// Tells the player where such items are found.
	static Text WhereToFind(const Text &items);
	// The suffix of the season's text keys.
	static Text KeySuffix(SeasonItem type);
};
}

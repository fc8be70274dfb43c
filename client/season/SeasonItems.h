#pragma once

#include "SeasonItem.h"

namespace Rivu {
// How the items of a season are shown. On holidays, pearls are something else.
struct SeasonItems {
	static Text Icon(SeasonItem type);
	static Text Name(SeasonItem type);
	// Tells the player where such items are found.
	static Text WhereToFind(const Text &items);
	// The suffix of the season's text keys.
	static Text TypeKey(SeasonItem type);
};
}

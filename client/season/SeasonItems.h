#pragma once

#include "Competitiondata.h"

namespace Rivu {
// How the items that a season collects are shown. On holidays, pearls are something else.
struct SeasonItems {
	static Text Icon(Competitiondata::PropType type);
	static Text Name(Competitiondata::PropType type);
	// Tells the player where such items are found.
	static Text WhereToFind(const Text &items);
	// The suffix of the season's text keys.
	static Text TypeKey(Competitiondata::PropType type);
};
}

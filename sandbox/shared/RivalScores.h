#pragma once

#include "engine/core/Text.h"

namespace Rivu {
// The scores of rivals in a ranking, as they grow while it runs.
struct RivalScores {
	struct Rival {
		int64_t id, score;
	};

	int64_t run;
	int rivalCount;
	// The score of the best rival in the end.
	double bestScore;
	// The score of the last rival in the end.
	double leastScore;
	// The part of the run that is over.
	double elapsedShare = 1;

	// The rivals are the same whenever they are asked for. Their scores scatter as people's do, and grow whenever one of them plays.
	std::vector<Rival> Rivals() const;
	// How strong the rivals of a run are, between 0 and 1.
	static double RivalStrength(int64_t run);
};
}

// What the server has given the player, held against what the player has been told. UntoldGains tells the difference.
#pragma once

#include "PerPlayer.h"

namespace Rivu {
struct GainLedger {
	using Things = std::map<int, int64_t>;

	void HearWon(const Things &totals);
	// What has come and nobody has told.
	Things Unexplained();
	// From here on it counts as told.
	Things TakeUnexplained();
	// All words have come: what was announced and not given is forgotten.
	void Settle();
	void MarkTold(int itemId, int64_t count);
	// Reels have shown as theirs all that has come and nobody has told, but for what there was before them.
	void MarkShown(int itemId, int64_t before);
	// Whatever was told of that thing since then is void.
	void Revert(const GainLedger &to, int itemId);

	// What the server says that it has given in all, by thing. What the player has paid and gets back is no part of it.
	Things won;
	// What of that nobody has told; less than nothing when more was told than has come.
	Things untold;
	// What was told and has yet to come.
	Things announced;
	// What reels have shown as theirs. An answer that comes late may have paid some of it.
	Things shown;
};
}

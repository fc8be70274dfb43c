#pragma once

#include "ScoreEffects.h"
#include "client/fish/places/LiveRefs.h"

namespace Rivu {
// The windows of the player's big wins. They take the middle of the table one after another: GameEffect::BigWin waits for that.
struct BigWins {
	// `holdId` is the held-back amount that the window releases, 0 for none.
	// `boss` is who has paid it, 0 for nobody.
	static void Show(int64_t gain, int holdId, SumStyle style, int boss);
	static bool IsAnyShown() { return !shown.IsEmpty(); }
	// Whether a win is worth a fanfare, measured in shots.
	static bool IsGreat(int64_t gain);
	// Moves a smaller win away from the middle of the table.
	static void PutOverSeat(Ref<Node> win);
	// Clears the middle of the table for a big win. Notices and the next big win wait for its end.
	static void Begin(Ref<Node> win);

private:
	static inline LiveRefs<Node> shown;
};
}

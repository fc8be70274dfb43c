#pragma once

#include "client/core/PerPlayer.h"
#include "engine/scene/Node.h"

namespace Rivu {
// What machines hold back while their reels turn: the stake comes off the shown balance at once, and all other changes of coins wait for
// the end of the spin, except those that HeldGains has.
class SpinHold {
public:
	// `coins` are held back from the start: the stake, or wins that have arrived already.
	static void Begin(Ref<Node> machine, int64_t coins);
	// The player has seen what these reels have won.
	static void End(Ref<Node> machine);
	// The player has seen what these reels have won so far.
	static void MarkSeen(Ref<Node> machine);
	// The spin of these reels has got no answer.
	static void Abandon(Ref<Node> machine);
	// Abandons destroyed reels. False when there were none.
	static bool AbandonLost();
	static bool IsAnySpinning() { return !spins.empty(); }

	// The wallet calls these:

	// Coins that have arrived, and that the reels hold back.
	static int64_t HeldCoins();
	// A change of the real balance.
	static void ApplyChange(int64_t change);
	// A show awaits `count` coins, which may have arrived already: takes them from the reels, and returns how many there were.
	static int64_t HandOver(int64_t count);
	// The player has seen `count` coins. When a late answer brings exactly the unseen ones from before the reels began, the reels have
	// nothing left to exclude.
	static void OnCoinsSeen(int64_t count);

private:
	struct Spin {
		Ref<Node> machine;
		// Unseen coins when the reels began: only later ones belong to the reels.
		int64_t unseenBefore;
		// Coins that have arrived since the reels began, and the stake.
		int64_t held = 0;
	};

	static inline PerPlayer<std::vector<Spin>> spins;
};
}

#pragma once

#include "client/core/PerPlayer.h"
#include "engine/scene/Node.h"

namespace Rivu {
// What machines hold back while their reels turn: the stake comes off the shown balance at once, and all other changes of coins wait for
// the end of the spin, except those that a show awaits. Wallet divides the coins between reels and shows, so it has BeginSpin and
// EndSpin.
class SpinHold {
public:
	// The player has seen what these reels have won so far.
	static void MarkSeen(Ref<Node> machine);
	// The spin of these reels has got no answer.
	static void Abandon(Ref<Node> machine);
	// Abandons destroyed reels. False when there were none.
	static bool AbandonLost();
	static bool IsAnySpinning() { return !spins.empty(); }

private:
	friend class Wallet;

	struct Spin {
		Ref<Node> machine;
		// Coins that have arrived since the reels began, and the stake.
		int64_t held = 0;
	};

	static void Begin(Ref<Node> machine, int64_t coins);
	// Returns the coins that the reels held; none when they did not turn.
	static std::optional<int64_t> End(Ref<Node> machine);
	// Coins that have arrived, and that the reels hold back.
	static int64_t HeldCoins();
	// A change of the real balance that no show awaits.
	static void ApplyChange(int64_t change);
	// Takes up to `count` coins from the reels, and returns how many there were.
	static int64_t HandOver(int64_t count);

	static inline PerPlayer<std::vector<Spin>> spins;
};
}

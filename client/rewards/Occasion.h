#pragma once

namespace Rivu {
// The occasion of a reward. It decides how its window looks, and how long it stays.
enum class Occasion {
	// A tap of the player.
	ANSWER,
	// A tap of the player that has brought a small reward: its card leaves the game below usable.
	GLANCE,
	// Nothing that the player has just done.
	UNASKED,
	PURCHASE
};

// How a reward is celebrated, by its worth.
enum class Splendour {
	// A calm light.
	CALM,
	// Rays.
	BRIGHT,
	// Coins, gifts and fireworks as well.
	GREAT
};
}

#pragma once

#include "Books.h"

namespace Rivu {
// Effects of the player's artifacts. Each is raised by its own pieces.
struct Relics {
	static constexpr int HIGHEST = 2;

	static int Level(const Books &books, int id);
	// Pieces for the next level.
	static int NeededAt(int level) { return level ? 3 : 1; }
	static int Needed(const Books &books, int id) { return NeededAt(Level(books, id)); }
	// How many pieces are missing for the last level.
	static int Missing(const Books &books, int id);
	static int Pieces(const Books &books, int id) { return int(books.Count(Books::Item(id))); }
	static bool Raise(Books &books, int id);

	// The basin adds to rewards, the wing to purchases.
	static int64_t Reward(const Books &books, int64_t coins) { return coins + coins * Share(books, ItemId::RELIC_BASIN) / 100; }
	static int64_t Purchase(const Books &books, int64_t coins) { return coins + coins * Share(books, ItemId::RELIC_WING) / 100; }
	// The bonus in percent. The texts string_artifact_3555_1 and its like say it, too.
	static int Share(const Books &books, int id) { return Level(books, id) == 2 ? 8 : Level(books, id) * 5; }
	// Adds to an answer that the basin has raised its reward.
	static void Tell(const Books &books, Json &answer);
	// Books the rewards that an answer lists, with the bonus of the basin, and adds that to the answer.
	static void Earn(Books &books, Json &answer, const Text &rewards = "rewards");
	// Once a day the bell fills the player's coins up to some shots of that cost. Returns the new sum, or 0 when there were enough.
	static int64_t Greet(Books &books, double now, int64_t shot);
};
}

#pragma once

#include "Books.h"

namespace Rivu {
// What the player's artifacts do. Each is raised by its own pieces.
struct Relics {
	static constexpr int HIGHEST = 2;

	static int Level(const Books &books, int id);
	// Pieces for the next level.
	static int NeededAt(int level) { return level ? 3 : 1; }
	static int Needed(const Books &books, int id) { return NeededAt(Level(books, id)); }
	// So many pieces more would complete it, if he had none.
	static int Missing(const Books &books, int id);
	static int Pieces(const Books &books, int id) { return int(books.Count(Books::Item(id))); }
	static bool Raise(Books &books, int id);

	// The basin adds to rewards, the wing to purchases.
	static int64_t Reward(const Books &books, int64_t coins) { return coins + coins * Share(books, ItemId::RELIC_BASIN) / 100; }
	static int64_t Purchase(const Books &books, int64_t coins) { return coins + coins * Share(books, ItemId::RELIC_WING) / 100; }
	// How much more, in percent. The texts string_artifact_3555_1 and its like say it, too.
	static int Share(const Books &books, int id) { return Level(books, id) == 2 ? 8 : Level(books, id) * 5; }
	// So an answer says that the basin has added to what it pays.
	static void Tell(const Books &books, Json &answer);
	// Books what that member of an answer lists, with the coins that the basin adds, and has the answer tell of them.
	static void Earn(Books &books, Json &answer, const Text &rewards = "rewards");
	// The bell tops the coins up, once a day, for some shots of his cannon: to so many, 0 when he has them.
	static int64_t Greet(Books &books, double now, int64_t shot);
};
}

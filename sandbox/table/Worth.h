#pragma once

#include "Sandbox.h"

namespace Rivu {
// What things are worth to one player, in coins. A card fires with his best cannon, and a gift of his first day is none on his
// thirtieth: whoever gives, draws or sells something asks here, so that all reckon alike.
struct Worth {
	// A shot of his best cannon.
	static int64_t Shot(const Books &books);
	// So many of an item of the tables. A card is worth what it pays at the table, or in the bag if that is more.
	static double Of(const Books &books, int itemId, double count = 1);
	// What money buys that brought so many coins in his first days: as many shots as then. It never becomes less: packs and cards pay
	// for weeks what they have promised. Nor does it become more while he is here, however strong his cannon grows, so that nobody buys
	// too early. What brings a cannon pays by that one.
	static int64_t Bought(const Books &books, int64_t coins, int weaponId = 0);
	// What the store has on that shelf for so many coupons, at the rate of the packet with the nearest price.
	static double OnShelf(int shelf, double coupons);
	// What coins and diamonds cost in the store to who has that cannon, in packets of that price.
	static int64_t Singly(const Books &books, int64_t coins, int64_t diamonds, int price, int weaponId = 0);
	// A gift of so many shots, but of no fewer coins than that, in a number that is easy to read. For who plays at machines for more
	// than his cannon takes, ten shots are one spin, as far as his purse bears such spins. It never becomes less on the same day, so that
	// a window pays what it has promised.
	static int64_t Gift(const Books &books, double shots, int64_t least = 0);
	// What was a gift of so many coins in his first days: worth twenty shots with a weak cannon, more when it was a great one.
	static int64_t Grown(const Books &books, int64_t coins);
	// He has come. What he plays for at machines is measured with each day from now on, purchases when he comes after a night.
	static void Measure(Sandbox &server);

	// What a card pays at the table to who has that cannon; it fires with a middling one at least.
	static constexpr int CARDS_CANNON = 2110;
	// Whoever buys something does so by this one at least.
	static constexpr int BUYERS_CANNON = 2121;
	static double OfCard(int itemId, int weaponId);
	// The laser that is given to somebody with his cannon: each pays up to so many coins, and a weak one would be a handful of shots to who
	// has come far.
	static int Laser(const Books &books);
	static int BoughtLaser(const Books &books);
	// What a card pays that he buys now.
	static double OfBoughtCard(const Books &books, int itemId);
	// The forge takes as many of each colour: the one that he has fewest of comes first, then the others.
	static int Crystal(const Books &books, int place = 0);
	// That cannon is his best from now on. The cards in his bag stay worth what they were: whoever keeps them gains nothing. Those
	// that he has paid for grow with it.
	static void Grow(Books &books, int weaponId);
	// So many cards are leaving his bag, the oldest first: what they were worth.
	static int64_t Spend(Books &books, int itemId, int count = 1);
	// Cards that his money has just brought, {"item:13106": 2}: they pay by the cannon that he buys with, or a stronger one.
	static void KeepBought(Books &books, const Json &content);
	// One that was made out of others is worth what they were.
	static void Keep(Books &books, int itemId, int64_t coins);
};
}

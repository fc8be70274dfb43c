#pragma once

#include "Json.h"

namespace Rivu {
// What the player owns: one for the lobby, the tables and the machines. Things are counted by the names that rewards
// have, "user:chip" or "item:13101".
class Books {
public:
	static constexpr int64_t USER = 10001;
	static constexpr const char *COINS = "user:chip", *DIAMONDS = "user:diamond", *COUPONS = "user:conch";
	// By its number in the game's own table.
	static Text Item(int itemId) { return "item:" + std::to_string(10000 + itemId); }

	// Kept in that file from one start to the next, from the player's very first visit on. Only in memory without one, and then
	// he has played for a while.
	explicit Books(Text file = "");
	// Back to his first visit.
	void Begin();
	~Books() { Save(); }

	int64_t Count(const Text &thing) const;
	int64_t Coins() const { return Count(COINS); }
	void Set(const Text &thing, int64_t count);
	void Add(const Text &thing, int64_t count) { Set(thing, Count(thing) + count); }
	// Takes nothing when there is too little.
	bool Pay(const Text &thing, int64_t count);
	// [{"name": "user:chip", "count": 1000}]
	void Earn(const Json &rewards);
	const std::map<Text, int64_t> &Things() const { return things; }

	// Whatever else answers want to remember of the player: his name, how far he is, what he has taken today.
	// `notes.Set(...)` needs no more; it is kept within half a second.
	Json notes = Json::Object();

	// Writes only what is new. False when the disk did not take it; the next call tries again.
	bool Save();

private:
	void Read(const Text &text);
	void ReadFile(const Text &path);

	Text file, saved;
	std::map<Text, int64_t> things;
};
}

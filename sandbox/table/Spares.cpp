/*
 * Decides how many of an item the player can no longer use, and what they become. Useful sets the
 * limit for the kind of item, Of counts what lies beyond it, and Has asks the same with items
 * about to be added. Prizes and RelicOrLaser build on Has to replace a reward that would be spare.
 */
#include "Spares.h"

#include "ReadNote.h"
#include "Relics.h"
#include "Weapons.h"
#include "Wings.h"
#include "Worth.h"

using namespace std;

namespace Rivu {
namespace {
	constexpr int64_t ANY = INT64_MAX;

	// How many more of them the player can use.
	int64_t Useful(const Books &books, int itemId)
	{
		constexpr int CORES = 5;
		constexpr const char *GUARDIAN = "109";
		if(int cannon = Config::GetPaotaiId(itemId)) {
			vector<int> guns = ReadNote<vector<int>>(books, "guns");
			return ranges::find(guns, cannon) == guns.end();
		}
		if(itemId == ItemId::GUARDIAN_CORE)
			return books.notes.Has("rareGuns") && books.notes.At("rareGuns").Has(GUARDIAN) ? 0 : CORES;
		if(int wings = Wings::In(itemId))
			return !Wings::AreForGood(books, wings);
		return ItemId::IsRelic(itemId) ? Relics::Missing(books, itemId) : ANY;
	}
}

int64_t Spares::Of(const Books &books, int itemId, int64_t count) { return max<int64_t>(count - Useful(books, itemId), 0); }

int64_t Spares::Diamonds(int itemId, int64_t count)
{
	constexpr int64_t CANNON_OR_WINGS = 100, RELIC = 30, CORE = 10;
	return count * (itemId == ItemId::GUARDIAN_CORE ? CORE : ItemId::IsRelic(itemId) ? RELIC : CANNON_OR_WINGS);
}

bool Spares::Has(const Books &books, const Text &thing, int64_t more)
{
	// The prefix "item:" has 5 characters. With 4 cores owned, no grown Guardian and 3 more to
	// come, 4 + 3 - 5 leaves 2 without use.
	return thing.starts_with("item:") && Of(books, stoi(thing.substr(5)) - ItemId::SERVER, books.Count(thing) + more);
}

int Spares::RelicOrLaser(const Books &books, int relic) { return Has(books, Books::Item(relic)) ? Worth::Laser(books) : relic; }

Json Spares::Prizes(const Books &books, initializer_list<pair<Text, int64_t>> things)
{
	vector<pair<Text, int64_t>> prizes;
	for(auto [thing, count] : things) {
		// One without use turns the whole count into diamonds: those 3 cores become 30.
		if(Has(books, thing, count)) {
			count = Diamonds(stoi(thing.substr(5)) - ItemId::SERVER, count);
			thing = Books::DIAMONDS;
		}
		// Diamonds from an exchange join diamonds that are listed already, so a thing has one
		// entry.
		auto same = ranges::find(prizes, thing, &pair<Text, int64_t>::first);
		same == prizes.end() ? void(prizes.emplace_back(thing, count)) : void(same->second += count);
	}
	return Books::Rewards(prizes);
}
}

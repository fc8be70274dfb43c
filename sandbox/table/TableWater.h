#pragma once

#include "Rng.h"
#include "Sandbox.h"
#include "TableRoom.h"

namespace Rivu {
// The fish of a table. They come in groups, each along a track that clients know, too. Messages name them by number.
class TableWater {
public:
	// When the table's clock began, in seconds since 1970.
	static constexpr double OPENED = 1'700'000'000;

	struct Fish {
		int kind;
		double leaves;
		// When the player has last hit this boss.
		double lastHit = 0;
	};

	TableWater(Sandbox &server, Rng &dice) : server(server), rng(dice) {}

	void Begin(const TableRoom &room);
	void Clear();
	// Adds fish that have come before the player.
	void SpawnEarlier();
	// All groups for clients, with the fish that are gone.
	Json Groups() const;
	void RemoveGone(double now);
	// Sends new fish when they are due, also those for newbie tasks.
	void SpawnDue(double now);
	// Returns the number of the first fish.
	int SendGroup(const Text &track, double later = 0);

	Fish *FindFish(int fishId);
	// 0 for a fish that is not there.
	int KindOf(int fishId) const { return fishes.contains(fishId) ? fishes.at(fishId).kind : 0; }
	bool HasBoss() const;
	void Remove(int fishId) { fishes.erase(fishId); }

private:
	struct Group {
		// When all its fish have left.
		double ends;
		int first, count;
		Text track;
		// When the fish enters, on the table's clock.
		double enters;
	};

	struct Entry {
		Text track;
		double later = 0;
	};

	double Clock() const { return server.Now() - OPENED; }
	int Add(const Text &track, double enters);
	// The lane and the time at which these fish cover least of what swims already.
	Entry FreestEntry(const Text &name, std::initializer_list<double> delays) const;
	double Crowd() const;
	void SpawnNext(double now, double &next, double every, std::span<const Text> names);

	Sandbox &server;
	Rng &rng;
	const TableRoom *room = nullptr;
	std::unordered_map<int, Fish> fishes;
	std::deque<Group> groups;
	int nextFishId = 1, lane = 0;
	double nextSchool = 0, nextSingle = 0, nextBig = 0;
};
}

#pragma once

#include "TablePart.h"
#include "TableRoom.h"
#include "engine/scene/Time.h"

namespace Rivu {
// The fish of a table. They come in groups, each along a track that clients know, too. Messages name them by number.
// Times are Time::RealTime(), except for those on the table's clock, which clients have, too.
class TableFishes : TablePart {
public:
	// When the table's clock began, in seconds since 1970.
	static constexpr double OPENING_TIME = 1'700'000'000;
	// Each track has four lanes: "turtles_1" to "turtles_4".
	static constexpr int LANES = 4;

	struct Fish {
		int kind;
		double enterTime, leaveTime;
		// When the player has last hit this boss.
		std::optional<double> lastHitTime = std::nullopt;
		// The fish was caught, or a show has taken it away. Its group still tells clients so.
		bool isRemoved = false;

		// False before it enters.
		bool IsGone(double now) const { return isRemoved || now >= leaveTime; }
	};

	using TablePart::TablePart;

	void Begin(const TableRoom &newRoom);
	void Clear();
	// Adds fish that have come before the player.
	void AddEarlierFish();
	// All groups for clients, with the fish that are gone.
	Json GroupsToJson() const;
	void RemoveGone(double now);
	// Sends new fish when they are due, also those for newcomers' tasks.
	void SpawnDue(double now);
	// The lane in which these fish cover least of what will swim there.
	Text FreestTrack(const Text &name, double delaySeconds = 0) const { return FreestEntry(name, {delaySeconds}).track; }
	// Returns the number of the first fish.
	int SendGroup(const Text &track, double delaySeconds = 0);
	// Sends these fish within a few seconds, when and where they cover least of what will swim there.
	void SendSoon(const Text &name);
	// Sends a boss on the way where he meets fewest great fish. He waits for them to pass, if that is worth it.
	void SendBoss(const Text &name, double longestWaitSeconds = 4);

	Fish *FindFish(int fishId);
	// 0 for a fish that is not there.
	int KindOf(int fishId) const { return IsKnown(fishId) ? fishes.at(fishId).kind : 0; }
	bool HasBoss() const;
	bool IsBossInView() const;
	// How many fish will be there, unless they are caught.
	int CountAt(double time) const;
	// How much fish fill the middle of the table then, unless they are caught.
	double FilledMiddleAt(double time) const;
	// What the fish in full view pay, in multiples of the shot.
	double PayoutInView() const;
	// Sends the next fish at once. In a freeze they wait outside, and come as soon as it ends.
	void HurryNext() { nextSchoolTime = nextSingleTime = 0; }
	// While it is on, no great fish come by themselves.
	void PauseGreatFish(bool isOn) { isGreatFishPaused = isOn; }
	// What another player has won is read first.
	void KeepGreatFishAway(double seconds) { greatFishReturnTime = Time::RealTime() + seconds; }
	// While it is on, no large fish come by themselves, but for those that bring weapons.
	void PauseBigFish(bool isOn) { isBigFishPaused = isOn; }
	// In a freeze, all fish come and leave later by the time that passes.
	void Delay(double seconds);
	void Remove(int fishId);

private:
	struct Group {
		int firstFishId, count;
		Text track;
		double enterTableTime;
	};

	struct Entry {
		Text track;
		double delaySeconds = 0;
		// For how many seconds fish cover each other there, weighted.
		double overlap = 0;
	};

	// True, too, for a fish that has just left, since hits are reported late.
	bool IsKnown(int fishId) const { return fishes.contains(fishId) && !fishes.at(fishId).isRemoved; }
	bool IsAnyoneLeft(const Group &group) const;
	bool HasLeft(const Group &group, double now) const;
	// The table's clock.
	double TableTime() const { return server.Now() - OPENING_TIME; }
	int Add(const Text &track, double enterTableTime);
	// The lane and the delay with which these fish cover least of what swims already.
	Entry FreestEntry(const Text &name, std::initializer_list<double> delays) const;
	// For how many seconds these fish cover others there, weighted.
	double OverlapOf(const Text &track, int kind, double delaySeconds) const;
	// How bad it is when a fish of that kind lies over the other group. Great fish would hide each other, and two of a kind look like one.
	double WeightOfOverlap(int kind, const Group &other) const;
	// Whether its picture is large: fish with a wheel, with a weapon, and bosses.
	static bool IsGreat(int kind);
	bool IsBossThere(const Group &group) const;
	bool IsGreatFishThere(const Group &group) const;
	// Whether it is a great fish, and would swim below or above another one.
	bool WouldCrowdGreatFish(const Entry &entry) const;
	double SpawnDelayFactor() const;
	// After a sweep, others come out of the deep at once: who swims in from a side needs many seconds to the middle.
	void FillEmptyMiddle(double now);
	// One of several, which has stayed away longest: fast fish seldom find a free lane, and would hardly come.
	Text ChooseNext(std::span<const Text> names);
	// Sends any of these fish when their time has come, and sets the next time.
	void SpawnAnyOf(double now, double &nextTime, double intervalSeconds, std::span<const Text> names);

	const TableRoom *room = nullptr;
	std::unordered_map<int, Fish> fishes;
	std::deque<Group> groups;
	// A boss who waits for great fish to pass, and when he is sent.
	struct WaitingBoss {
		Text track;
		double sendTime;
	};
	std::optional<WaitingBoss> waitingBoss;
	int nextFishId = 1;
	// Begins anywhere, and grows with each group: it says in which lane the next one looks for room first, and whether a visitor comes.
	int spawnCount = 0;
	std::unordered_map<Text, double> lastSentTimes;
	double nextSchoolTime = 0, nextSingleTime = 0, nextBigTime = 0, nextFillTime = 0, nextHurryTime = 0;
	bool isGreatFishPaused = false, isBigFishPaused = false;
	double greatFishReturnTime = 0;
};
}

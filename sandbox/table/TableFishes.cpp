/*
 * Fills the water of a room with groups of fish and tells what swims there at a given time. After
 * Begin has set the room and the timers, SpawnDue sends what is due, on lanes where it overlaps
 * least with other groups. Add numbers the fish of a group in a row, and both lists rely on that:
 * a group finds its fish by number. Caught fish are just marked, and RemoveGone erases them with
 * their group. Groups keep table time, while fish keep real time.
 */
#include "TableFishes.h"

#include "FishTracks.h"
#include "NewcomerTasks.h"
#include "client/tables/FishTables.h"
#include "engine/scene/Time.h"
#include "sandbox/account/TestSettings.h"
#include "sandbox/calendar/Timetable.h"
#include "sandbox/shared/FishFacts.h"

using namespace std;

namespace Rivu {
namespace {
	// How soon and how often fish of each size come.
	constexpr double FIRST_SCHOOL_SECONDS = 1, SCHOOL_INTERVAL_SECONDS = 3.2;
	constexpr double FIRST_SINGLE_SECONDS = 0.5, SINGLE_INTERVAL_SECONDS = 2.4;
	constexpr double FIRST_BIG_SECONDS = 14, BIG_INTERVAL_SECONDS = 13;

	// A school comes at once when fewer fish than these would be left by the time that it takes into view.
	constexpr int FEWEST_FISH = 28;
	// Fish that swim through each other can't be told apart: those that would do so for longer wait for a free lane, less so in
	// water that is nearly empty.
	constexpr double MAX_OVERLAP = 2, MAX_OVERLAP_IN_EMPTY_WATER = 5;
	// No more come as long as so many are there.
	constexpr int MOST_FISH = 42;
	// Fish are counted this far ahead, since a group that is sent now does not fill the view
	// before then.
	constexpr double SECONDS_INTO_VIEW = 6;
	// How long a group may wait for a free lane.
	constexpr initializer_list<double> DELAYS{0, 0.5, 1, 1.5, 2, 2.5, 3, 3.5, 4};

	// Large fish that visit every room from time to time. Those that live in a room stand in TableRoom.cpp.
	const Text VISITING_FISH[] = {"whale", "shark", "gold_shark", "gold_turtle", "gold_whale", "special_1401", "special_1402",
		"special_1403", "special_1406", "special_1407", "special_1408", "special_1409", "special_1410"};
}

void TableFishes::Begin(const TableRoom &newRoom)
{
	const double now = Time::RealTime();
	// Just the address is kept, so the room has to outlive its use here.
	room = &newRoom;
	// The start decides which lane is tried first and whether the first large fish is a visitor,
	// so visits can begin differently.
	spawnCount = rng.Below(2 * LANES);
	nextSchoolTime = now + FIRST_SCHOOL_SECONDS;
	nextSingleTime = now + FIRST_SINGLE_SECONDS;
	nextBigTime = now + FIRST_BIG_SECONDS;
}

// nextFishId goes on, so new fish do not take over the numbers of those just cleared.
void TableFishes::Clear()
{
	fishes.clear();
	groups.clear();
	waitingBoss.reset();
	lastSentTimes.clear();
}

// Makes the water look as if fish had been coming for a while: these entered 5 to 10 seconds ago.
// Nothing is sent from here; GroupsToJson lists them. Begin has to come first, because the room
// names the fish.
void TableFishes::AddEarlierFish()
{
	auto bring = [&](const vector<Text> &names, size_t count) {
		const size_t first = rng();
		for(size_t i = 0; i < count; ++i) {
			const double delaySeconds = -rng.Between(5, 10);
			// Fish without a free lane are left out, so fewer than the wanted number may appear.
			if(const Entry entry = FreestEntry(names[(first + i) % names.size()], {delaySeconds}); entry.overlap <= MAX_OVERLAP)
				Add(entry.track, TableTime() + delaySeconds);
		}
	};
	bring(room->schools, 2);
	bring(room->singles, 2);
	if(!server.account.Read(TestSettings::CALM))
		bring(room->bigFish, 1);
}

// Describes the groups for a client that numbers the fish itself from the first id. In a group of
// 4 from 101 on, with 102 caught, "died" holds 102.
Json TableFishes::GroupsToJson() const
{
	Json all = Json::Array();
	for(const Group &group : groups) {
		vector<int> died;
		for(int id = group.firstFishId; id < group.firstFishId + group.count; ++id) {
			if(!IsKnown(id))
				died.push_back(id);
		}

		all.Append({
			{"grpId", group.track},
			{"enT", group.enterTableTime},
			{"fishesStartId", group.firstFishId},
			{"died", died},
		});
	}
	return all;
}

// Looks at the oldest group first and stops at one that is still needed, so a later group waits
// behind it. A group and its fish go together, as other methods look up the fish of each listed
// group without a check.
void TableFishes::RemoveGone(double now)
{
	for(; !groups.empty() && HasLeft(groups.front(), now); groups.pop_front()) {
		for(int i = 0; i < groups.front().count; ++i)
			fishes.erase(groups.front().firstFishId + i);
	}
}

void TableFishes::SpawnDue(double now)
{
	// The exchange empties waitingBoss before the group is sent; the old value lives until the
	// statement ends.
	if(waitingBoss && now >= waitingBoss->sendTime)
		SendGroup(exchange(waitingBoss, nullopt)->track);
	// Fish that a newcomer task wants come at once, whatever the timers and the number of fish
	// say.
	if(Text wanted = server.Feature<NewcomerTasks>().ChooseWantedTrack(); !wanted.empty())
		SendGroup(FreestTrack(wanted));
	FillEmptyMiddle(now);
	// Looking for a free lane takes a while: not in each frame.
	constexpr double HURRY_SECONDS = 0.5;
	if(now >= nextHurryTime && CountAt(now + SECONDS_INTO_VIEW) < FEWEST_FISH) {
		nextHurryTime = now + HURRY_SECONDS;
		// This makes a school due, but SpawnAnyOf may still refuse it for want of a lane.
		nextSchoolTime = now;
	}
	SpawnAnyOf(now, nextSchoolTime, SCHOOL_INTERVAL_SECONDS, room->schools);
	SpawnAnyOf(now, nextSingleTime, SINGLE_INTERVAL_SECONDS, room->singles);
	// About every second large fish is a visitor. None comes to a calm table.
	const bool isVisitorNext = !server.account.Read(TestSettings::CALM) && spawnCount % 2 == 0;
	const span<const Text> bigFish = isVisitorNext ? span<const Text>(VISITING_FISH) : span<const Text>(room->bigFish);
	SpawnAnyOf(now, nextBigTime, BIG_INTERVAL_SECONDS, bigFish);
}

int TableFishes::SendGroup(const Text &track, double delaySeconds)
{
	// The latency gives the message time to arrive before the group enters. A negative delay makes
	// a group that is already on its way.
	const double enterTableTime = TableTime() + ClientLine::LATENCY_SECONDS + delaySeconds;
	const int firstFishId = Add(track, enterTableTime);
	server.Send("add_group", {{"groups", {{{"grpId", track}, {"enT", enterTableTime}, {"fStartId", firstFishId}}}}});
	return firstFishId;
}

void TableFishes::SendSoon(const Text &name)
{
	// The delay goes into the time of entering; the message itself is sent now. The best lane is
	// taken however much it overlaps.
	const Entry entry = FreestEntry(name, DELAYS);
	SendGroup(entry.track, entry.delaySeconds);
}

// Weighs each second of waiting on each of the boss's tracks and takes the cheapest.
// longestWaitSeconds must not be negative, or no track is weighed at all.
void TableFishes::SendBoss(const Text &name, double longestWaitSeconds)
{
	constexpr double STEP_SECONDS = 1;
	// Each second of waiting counts like this part of a second before another fish.
	constexpr double WEIGHT_OF_WAITING = 0.15;
	vector<Text> tracks{name};
	for(int i = 2; i <= LANES; ++i) {
		if(Text other = name + "_" + to_string(i); FishFacts::IsTrack(other))
			tracks.push_back(other);
	}

	Entry best;
	double least = numeric_limits<double>::max();
	for(double wait = 0; wait <= longestWaitSeconds; wait += STEP_SECONDS) {
		for(const Text &track : tracks) {
			// Waiting 10 seconds costs 1.5, so it pays when it saves more than 1.5 seconds before
			// other great fish. Equal costs keep the shorter wait.
			double cost = wait * WEIGHT_OF_WAITING;
			for(const Group &other : groups) {
				if(IsGreatFishThere(other))
					cost += FishTracks::Overlap(track, TableTime() + wait, other.track, other.enterTableTime);
			}
			if(cost < least) {
				least = cost;
				best = {track, wait};
			}
		}
	}

	// A later boss is kept back for SpawnDue, and while it waits, bonus fish and the filling of
	// the middle hold off.
	if(best.delaySeconds > 0)
		waitingBoss = {best.track, Time::RealTime() + best.delaySeconds};
	else
		SendGroup(best.track);
}

TableFishes::Fish *TableFishes::FindFish(int fishId) { return IsKnown(fishId) ? &fishes.at(fishId) : nullptr; }

bool TableFishes::HasBoss() const
{
	return ranges::any_of(fishes,
		[now = Time::RealTime()](const auto &fish) { return FishFacts::IsBoss(fish.second.kind) && !fish.second.IsGone(now); });
}

bool TableFishes::IsBossInView() const
{
	constexpr double EDGE_SECONDS = 2.5;
	return ranges::any_of(fishes, [now = Time::RealTime()](const auto &fish) {
		return FishFacts::IsBoss(fish.second.kind) && !fish.second.IsGone(now) && now > fish.second.enterTime + EDGE_SECONDS;
	});
}

// Also answers for a time to come: fish that will have left by then are not counted, and those
// that will have entered are.
int TableFishes::CountAt(double time) const
{
	return int(ranges::count_if(fishes, [&](const auto &fish) { return fish.second.enterTime < time && !fish.second.IsGone(time); }));
}

double TableFishes::FilledMiddleAt(double time) const
{
	// Turns real time into table time. If the table stands at 100, a second from now is 101, and a
	// group that entered at 95 is 6 seconds on its way.
	const double tableTime = TableTime() + time - Time::RealTime();
	double filled = 0;
	for(const Group &group : groups) {
		auto isThere = [&](int fish) { return IsKnown(group.firstFishId + fish); };
		filled += FishTracks::FilledMiddle(group.track, tableTime - group.enterTableTime, isThere);
	}
	return filled;
}

// Adds up the mean multiples of fish that are clearly visible: 2 seconds after entering and 2
// before leaving.
double TableFishes::PayoutInView() const
{
	constexpr double EDGE_SECONDS = 2;
	const double now = Time::RealTime();
	double payout = 0;
	for(const auto &[id, fish] : fishes) {
		if(!fish.isRemoved && fish.enterTime + EDGE_SECONDS < now && now < fish.leaveTime - EDGE_SECONDS)
			payout += FishFacts::MeanMultiple(fish.kind);
	}
	return payout;
}

// Fish and groups hold their times separately, so both must move by the same amount or lanes would
// be judged by the wrong places.
void TableFishes::Delay(double seconds)
{
	for(auto &[id, fish] : fishes) {
		fish.enterTime += seconds;
		fish.leaveTime += seconds;
	}
	for(Group &group : groups)
		group.enterTableTime += seconds;
}

void TableFishes::Remove(int fishId)
{
	// The entry stays, because HasLeft and others still look up the fish by its number.
	if(Fish *fish = FindFish(fishId))
		fish->isRemoved = true;
}

bool TableFishes::IsAnyoneLeft(const Group &group) const
{
	for(int id = group.firstFishId; id < group.firstFishId + group.count; ++id) {
		if(IsKnown(id))
			return true;
	}
	return false;
}

// A group has left 5 seconds after its last fish, which leaves time for late reports of hits.
bool TableFishes::HasLeft(const Group &group, double now) const
{
	constexpr double LATEST_REPORT_SECONDS = 5;
	for(int id = group.firstFishId; id < group.firstFishId + group.count; ++id) {
		if(now < fishes.at(id).leaveTime + LATEST_REPORT_SECONDS)
			return false;
	}
	return true;
}

int TableFishes::Add(const Text &track, double enterTableTime)
{
	// Numbers of fish have 16 bits. When they begin anew, the first fish have left.
	constexpr int LAST_FISH = 60000;
	const vector<FishFacts::TrackFish> &newFish = FishFacts::FishOfTrack(track);
	// A group never runs across the end: with 59990 next and 20 fish to come, it starts at 1.
	if(nextFishId + int(newFish.size()) > LAST_FISH)
		nextFishId = 1;

	// With the table at 50, a group that enters at 53 comes 3 seconds from now.
	const double enterTime = Time::RealTime() + enterTableTime - TableTime();
	groups.push_back({
		.firstFishId = nextFishId,
		.count = int(newFish.size()),
		.track = track,
		.enterTableTime = enterTableTime,
	});
	for(const FishFacts::TrackFish &fish : newFish)
		fishes[nextFishId++] = {.kind = fish.kind, .enterTime = enterTime + fish.enterSeconds, .leaveTime = enterTime + fish.leaveSeconds};
	return groups.back().firstFishId;
}

// Tries the lanes for each delay and returns the entry with the least overlap, which may still be
// too much: the caller has to check. The track ending in _1 must exist, as it tells the kind.
TableFishes::Entry TableFishes::FreestEntry(const Text &name, initializer_list<double> delays) const
{
	const int kind = FishFacts::FishOfTrack(name + "_1").at(0).kind;
	Entry best{.overlap = numeric_limits<double>::max()};

	for(double delaySeconds : delays) {
		for(int i = 0; i < LANES; ++i) {
			// Starting from spawnCount spreads the fish over the lanes. On equal overlap the first
			// one tried wins, so shorter delays come first if the list is sorted.
			const Text track = name + "_" + to_string(1 + (spawnCount + i) % LANES);
			const double overlap = OverlapOf(track, kind, delaySeconds);
			if(overlap < best.overlap)
				best = {track, delaySeconds, overlap};
		}
	}
	return best;
}

double TableFishes::OverlapOf(const Text &track, int kind, double delaySeconds) const
{
	double overlap = 0;
	for(const Group &other : groups) {
		// A group whose fish are all caught no longer blocks a lane.
		if(IsAnyoneLeft(other)) {
			const double seconds = FishTracks::Overlap(track, TableTime() + delaySeconds, other.track, other.enterTableTime);
			overlap += seconds * WeightOfOverlap(kind, other);
		}
	}
	return overlap;
}

// Makes some overlaps count for more. Two great fish that meet for a second count 12, so with a
// limit of 2 they may share about 0.17 seconds. The first fish of a group stands for the whole.
double TableFishes::WeightOfOverlap(int kind, const Group &other) const
{
	constexpr double OF_GREAT_FISH = 12, OF_GREAT_AND_SMALL = 4, OF_ONE_KIND = 4;
	const bool isGreatThere = IsGreatFishThere(other);
	if(isGreatThere && IsGreat(kind))
		return OF_GREAT_FISH;
	if(isGreatThere || IsGreat(kind))
		return OF_GREAT_AND_SMALL;
	return fishes.at(other.firstFishId).kind == kind ? OF_ONE_KIND : 1;
}

// Relies on the order of the types: bonus fish and those after them are great.
bool TableFishes::IsGreat(int kind) { return FishFacts::TypeOfFish(kind) >= Config::Fish::BONUS; }

bool TableFishes::IsBossThere(const Group &group) const
{
	const Fish &first = fishes.at(group.firstFishId);
	return FishFacts::IsBoss(first.kind) && !first.IsGone(Time::RealTime());
}

bool TableFishes::IsGreatFishThere(const Group &group) const
{
	const Fish &first = fishes.at(group.firstFishId);
	return IsGreat(first.kind) && !first.IsGone(Time::RealTime());
}

// Keeps great fish apart, beyond what the weights of overlap do. Small fish pass. Bonus fish stay
// away from bosses, present or expected, while other great fish may meet a boss but no other great
// fish for more than 1.5 seconds.
bool TableFishes::WouldCrowdGreatFish(const Entry &entry) const
{
	constexpr double MAX_SECONDS = 1.5;
	const int kind = FishFacts::FishOfTrack(entry.track).at(0).kind;
	if(!IsGreat(kind))
		return false;
	if(isGreatFishPaused || Time::RealTime() < greatFishReturnTime)
		return true;
	// Those with weapons come to bosses, too.
	const bool keepsFromBoss = FishFacts::TypeOfFish(kind) == Config::Fish::BONUS;
	return (keepsFromBoss && (isBigFishPaused || waitingBoss)) || ranges::any_of(groups, [&](const Group &other) {
		const double enterTime = TableTime() + entry.delaySeconds;
		return IsGreatFishThere(other) && (keepsFromBoss || !IsBossThere(other)) &&
			FishTracks::Overlap(entry.track, enterTime, other.track, other.enterTableTime) > MAX_SECONDS;
	});
}

// A factor for the time until the next fish: below 1 in empty water, such as after many catches; higher while a boss is there.
double TableFishes::SpawnDelayFactor() const
{
	constexpr double WANTED_FISH = 32, BOSS_FACTOR = 2.2;
	const auto count = double(ranges::count_if(fishes, [now = Time::RealTime()](const auto &fish) { return !fish.second.IsGone(now); }));
	// With 16 fish the factor is 0.5, so singles come after 1.2 seconds instead of 2.4; with a
	// boss it is 1.1, or 2.64 seconds. Empty water gives 0.25.
	return clamp(count / WANTED_FISH, 0.25, 2.0) * (HasBoss() ? BOSS_FACTOR : 1);
}

// Puts a group that is already on its way into a middle that is nearly empty. It tries six names,
// on all lanes and at several points of their way, and sends the one that fills the most for the
// least overlap.
void TableFishes::FillEmptyMiddle(double now)
{
	// In fish of a school.
	constexpr double EMPTY = 9, SPARSE = 20, MUCH = 14;
	constexpr double INTERVAL_SECONDS = 1, SOON_SECONDS = 1, WAY_SECONDS = 3;
	constexpr int MOST_SECONDS_UNDER_WAY = 12, TRIALS = 6;
	// Each second that a fish covers another counts like so many that are missing.
	constexpr double WEIGHT_OF_OVERLAP = 3;
	const double there = FilledMiddleAt(now + SOON_SECONDS);
	if(now < nextFillTime || waitingBoss || HasBoss() || there >= SPARSE)
		return;
	// Set before the search, so that one without a result also waits a second before the next.
	nextFillTime = now + INTERVAL_SECONDS;

	// Where some are left, the next ones are seen to swim in.
	const double waySeconds = there < EMPTY ? 0 : WAY_SECONDS;
	auto filled = [](const Text &track, double seconds) { return FishTracks::FilledMiddle(track, seconds, [](int) { return true; }); };
	Text name;
	Entry best;
	double most = 0;
	for(int i = 0; i < TRIALS; ++i) {
		const Text next = ChooseNext(rng.RollOneIn(3) ? room->singles : room->schools);
		const int kind = FishFacts::FishOfTrack(next + "_1").at(0).kind;
		for(int lane = 1; lane <= LANES; ++lane) {
			const Text track = next + "_" + to_string(lane);
			for(int underWay = 2; underWay <= MOST_SECONDS_UNDER_WAY; underWay += 2) {
				// Beyond 14 a fuller group is worth no more, which leaves the choice to the
				// overlap.
				double worth = min(filled(track, underWay + waySeconds), MUCH);
				// What would stand in the middle at once is taken off, as those fish would appear
				// out of nothing. A group that fills 12 in 3 seconds and 2 now is worth 10.
				if(waySeconds > 0)
					worth -= filled(track, underWay);
				// Overlap can only lower the worth, so the slow comparison with all groups is
				// spared for those that have lost already.
				if(worth > most)
					worth -= WEIGHT_OF_OVERLAP * OverlapOf(track, kind, -underWay);
				if(worth > most) {
					most = worth;
					name = next;
					best = {track, double(-underWay)};
				}
			}
		}
	}
	// No name means that nothing was worth more than 0.
	if(!name.empty()) {
		SendGroup(best.track, best.delaySeconds);
		lastSentTimes[name] = now;
	}
}

// Draws at least four names and keeps the one that was sent longest ago; a name not sent yet
// counts as time 0. It goes on until an open name turns up, so at least one of the names has to be
// open.
Text TableFishes::ChooseNext(span<const Text> names)
{
	constexpr int CHOICES = 4;
	Text next;
	for(int i = 0; i < CHOICES || next.empty(); ++i) {
		const Text &name = names[rng() % names.size()];
		if(Timetable::IsOpen(server.account, server.Now(), name) && (next.empty() || lastSentTimes[name] < lastSentTimes[next]))
			next = name;
	}
	return next;
}

// Sends one group when nextTime has come and moves that timer on. The timer belongs to the caller,
// so schools, singles and large fish each keep their own.
void TableFishes::SpawnAnyOf(double now, double &nextTime, double intervalSeconds, span<const Text> names)
{
	if(now < nextTime)
		return;

	constexpr int TRIALS = 6;
	const int count = CountAt(now + SECONDS_INTO_VIEW);
	// In water that is nearly empty a lane with some overlap is better than no fish. The search
	// still goes on for a lane within the stricter limit.
	const double mostOverlap = count < FEWEST_FISH ? MAX_OVERLAP_IN_EMPTY_WATER : MAX_OVERLAP;
	Text name;
	Entry entry;
	// Where these find no lane, others may.
	for(int i = 0; i < TRIALS && (name.empty() || entry.overlap > MAX_OVERLAP); ++i) {
		const Text next = ChooseNext(names);
		if(const Entry found = FreestEntry(next, DELAYS); name.empty() || found.overlap < entry.overlap) {
			name = next;
			entry = found;
		}
	}
	// Nothing suitable was found or the water is full: the names and the count stay as they are,
	// and the next try comes in half a second.
	if(WouldCrowdGreatFish(entry) || count >= MOST_FISH || entry.overlap > mostOverlap) {
		constexpr double RETRY_SECONDS = 0.5;
		nextTime = now + RETRY_SECONDS;
		return;
	}
	SendGroup(entry.track, entry.delaySeconds);
	// Moves the first lane on for the next group and switches between visitors and the room's own
	// large fish.
	++spawnCount;
	lastSentTimes[name] = now;
	nextTime = now + intervalSeconds * SpawnDelayFactor();
}
}

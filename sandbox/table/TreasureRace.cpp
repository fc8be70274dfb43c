/*
 * Runs a contest at the table in which seats catch fish of the asked kinds and the leader gets a
 * prize. Update takes one race at a time through its stages: none, announced without an end time,
 * running with one, and ended, when the race object is dropped. CountCatch enters the catches and
 * keeps the racers sorted, so that Ranks and End can read the list from its front. Start must save
 * the seats' stats before DrawPrize can work out a stake. Send reads the race, too, so End resets
 * it last.
 */
#include "TreasureRace.h"

#include "SeaBeastHunt.h"
#include "TableRoom.h"
#include "client/core/GameRules.h"
#include "client/tables/Contests.h"
#include "engine/scene/Time.h"
#include "sandbox/account/TestSettings.h"
#include "sandbox/calendar/Timetable.h"
#include "sandbox/shared/ConfigTables.h"
#include "sandbox/shared/Economy.h"

using namespace std;

namespace Rivu {
namespace {
	constexpr double FIRST_RACE_SECONDS = 210;
	constexpr double RACE_INTERVAL_SECONDS = 420;
	constexpr double RANKS_SECONDS = 1.5;
	constexpr double WANTED_FISH_SECONDS = 4;
}

void TreasureRace::OnSitDown()
{
	race.reset();
	const bool hasRaces = Table().AreEventsOn() && Timetable::IsOpen(server.account, server.Now(), "treasure");
	// A staged delay brings a race even where events or the timetable allow none. With neither,
	// the time stays empty and Update does nothing.
	const optional<double> stagedSeconds = server.account.Find(TestSettings::SECONDS_TO_RACE);
	nextRaceTime.reset();
	if(stagedSeconds || hasRaces)
		nextRaceTime = Time::RealTime() + stagedSeconds.value_or(FIRST_RACE_SECONDS);
}

void TreasureRace::Update()
{
	const double now = Time::RealTime();
	if(!nextRaceTime || !Table().IsSeated())
		return;
	if(!race) {
		// While the table cannot be reserved, the due time stays in the past and each later Update
		// tries again.
		if(now >= *nextRaceTime && TryReserveTable())
			Announce();
	}
	else if(!race->endTime) {
		if(now >= race->startTime)
			Start();
	}
	else if(now >= *race->endTime)
		End();
	else
		UpdateRace(now);
}

void TreasureRace::CountCatch(int seatId, int kind)
{
	if(!race || !race->endTime || !race->targets.contains(kind))
		return;

	// Somebody new at a seat must not inherit the catches of the one who left, so this comes
	// before the search by seat.
	RemoveAbsentRacers();
	auto racer = ranges::find(race->racers, seatId, &Racer::seatId);
	if(racer == race->racers.end())
		racer = race->racers.insert(racer, {seatId, Table().seats.UserIdOf(seatId)});
	++racer->caught[kind];
	race->hasNewRanks = true;

	// With the same score the first one stays ahead.
	for(; racer != race->racers.begin() && CaughtCount(*racer) > CaughtCount(*prev(racer)); --racer)
		swap(*racer, *prev(racer));

	int wantedCount = 0;
	for(auto [target, number] : race->targets)
		wantedCount += number;
	// Equality is enough, as CaughtCount leaves out surplus fish. End drops the race, so racer
	// must not be used after it.
	if(CaughtCount(*racer) == wantedCount)
		End();
}

void TreasureRace::Send(const char *action, Json more)
{
	more.Set("action", action);
	more.Set("taskId", race->taskId);
	server.Send("cmptt_task", more);
}

// Returns false while the Sea Beast or a boss needs the table.
bool TreasureRace::TryReserveTable()
{
	constexpr double LONGEST_RACE_SECONDS = 200;
	if(server.account.Find(TestSettings::SECONDS_TO_RACE))
		return true;
	return !server.Feature<SeaBeastHunt>().IsNear(LONGEST_RACE_SECONDS) && Table().TryReserve();
}

// Chooses the next task of the room. A room without tasks has the last one of the table.
int TreasureRace::ChooseTask()
{
	vector<int> tasks;
	int last = 0;
	for(int task : Config::treasureTaskConfig.rows.Keys()) {
		if(Config::treasureTaskConfig.At(task).task_scene == Table().CurrentRoomId())
			tasks.push_back(task);
		last = task;
	}
	// With three tasks, a count of 4 picks index 1. The count only moves on when the room has
	// tasks of its own.
	return tasks.empty() ? last : tasks[raceCount++ % tasks.size()];
}

void TreasureRace::Announce()
{
	race = Race{.taskId = ChooseTask(), .startTime = Time::RealTime() + GameRules::TREASURE_DELAY_SECONDS};
	// A staged race ends after a few fish.
	const int part = server.account.Read(TestSettings::LUCK) ? 4 : 1;
	// The division drops the remainder: 10 fish become 2 in a staged race.
	for(auto [kind, number] : Config::treasureTaskConfig.At(race->taskId).Targets())
		race->targets[kind] = number / part;
	Send("ready", Json::Object());
}

void TreasureRace::Start()
{
	const int seconds = Config::treasureTaskConfig.At(race->taskId).task_time;
	race->endTime = Time::RealTime() + seconds;
	// The seats' stats also hold shots from before the race; AverageShotCost subtracts this
	// snapshot to leave them out.
	for(int seatId = 1; seatId <= GameRules::SEATS; ++seatId)
		race->statsBefore[seatId] = Table().seats.StatsOf(seatId);
	Send("start", {{"timeLong", seconds}});
}

void TreasureRace::UpdateRace(double now)
{
	// Both times begin at 0, so the first update of a running race sends fish at once.
	if(now >= race->nextFishTime) {
		race->nextFishTime = now + WANTED_FISH_SECONDS;
		SendWanted();
	}
	// The flag stays set until the time has come, so a catch in between goes into the next list
	// instead of being lost.
	if(race->hasNewRanks && now >= race->nextRanksTime) {
		race->hasNewRanks = false;
		race->nextRanksTime = now + RANKS_SECONDS;
		Send("rank", {{"ranks", Ranks()}});
	}
}

// Fish beyond a target do not count. With targets of 5 and 3, catches of 9 and 1 make 5 + 1 = 6 of
// 8. The lookup with at() relies on CountCatch, which lets in only kinds that have a target.
int TreasureRace::CaughtCount(const Racer &racer) const
{
	int sum = 0;
	for(auto [kind, count] : racer.caught)
		sum += min(count, race->targets.at(kind));
	return sum;
}

void TreasureRace::RemoveAbsentRacers()
{
	erase_if(race->racers,
		[this](const Racer &racer) { return Table().seats.IsEmpty(racer.seatId) || Table().seats.UserIdOf(racer.seatId) != racer.userId; });
}

Json TreasureRace::Ranks() const
{
	Json ranks = Json::Object();
	for(size_t i = 0; i < race->racers.size(); ++i) {
		Json kinds = Json::Object();
		for(auto [kind, count] : race->racers[i].caught)
			kinds.Set(to_string(kind), count);
		// The place is the key, from "1" for the leader. The counts are the real ones, surplus
		// fish included, unlike the score that sorts the list.
		ranks.Set(to_string(i + 1), Json{{"uid", race->racers[i].userId}, {"catch", kinds}});
	}
	return ranks;
}

void TreasureRace::SendWanted()
{
	// A seat without a catch is not in the list.
	auto ownRacer = ranges::find(race->racers, Table().seats.OwnSeatId(), &Racer::seatId);
	vector<int> wanted;
	for(auto [kind, number] : race->targets) {
		if(ownRacer == race->racers.end() || !ownRacer->caught.contains(kind) || ownRacer->caught.at(kind) < number)
			wanted.push_back(kind);
	}
	if(wanted.empty())
		return;
	if(Text track = TableRoom::TrackWith(Table().rng.Pick(wanted)); !track.empty())
		Table().fishes.SendGroup(Table().fishes.FreestTrack(track));
}

// Ends the race. The best player wins the treasure.
void TreasureRace::End()
{
	// The interval runs from the end of this race, however early somebody has won it.
	nextRaceTime = Time::RealTime() + RACE_INTERVAL_SECONDS;
	RemoveAbsentRacers();
	Json prize = Json::Object();
	if(!race->racers.empty()) {
		const int winner = race->racers.front().seatId;
		// The prize is drawn for any winner, as the message shows it, but only the player's own
		// seat is paid.
		prize = DrawPrize(winner);
		if(winner == Table().seats.OwnSeatId())
			PayPrize(prize);
	}
	Send("finish", {{"ranks", Ranks()}, {"reward", prize}});
	race.reset();
}

// Without a shot since Start there is nothing to divide by, so the price of the seat's present
// cannon is used. Otherwise 6400 coins paid for 40 shots give 160.
int64_t TreasureRace::AverageShotCost(int seatId)
{
	const TableSeats::Stats stats = Table().seats.StatsOf(seatId);
	const TableSeats::Stats &before = race->statsBefore[seatId];
	if(stats.shots <= before.shots)
		return ConfigTables::WeaponCost(Table().seats.At(seatId).weaponId);
	return (stats.paid - before.paid) / (stats.shots - before.shots);
}

Json TreasureRace::DrawPrize(int seatId)
{
	constexpr int PRIZE_SHOTS = 200;
	constexpr int SMALL_PRIZE_SHOTS = 50;
	constexpr int MIN_DIAMONDS = 5;
	constexpr int COINS_PER_DIAMOND = 6000;

	const int64_t stake = AverageShotCost(seatId);
	// Coins stand in the list twice, so they come up in half of the draws.
	const Text drawnKind = array{"chip", "chip", "dmd", "items"}[Table().rng.Below(4)];
	const Text kind = server.account.Find(TestSettings::RACE_PRIZE).value_or(drawnKind);

	if(kind == "chip")
		return {{"chip", PRIZE_SHOTS * stake}};
	// Diamonds and items need one more roll, which a lower earned share makes harder: a share of
	// 0.5 asks for one in 2. A failed roll still pays a quarter of the coin prize, at a stake of
	// 160 that is 8000 instead of 32000.
	if(!Table().rng.RollOneIn(1 / Economy::EarnedShare(server.account, stake)))
		return {{"chip", SMALL_PRIZE_SHOTS * stake}};
	// A task with a reward of 30000 gives 5 + 5 = 10 diamonds.
	if(kind == "dmd")
		return {{"dmd", MIN_DIAMONDS + Config::treasureTaskConfig.At(race->taskId).reward / COINS_PER_DIAMOND}};
	return Account::ToJson({{ItemId::LOCK, 3}, {ItemId::FREEZE, 2}});
}

void TreasureRace::PayPrize(const Json &prize)
{
	for(const auto &[name, value] : prize.Members()) {
		const int64_t count = value.As<int64_t>();
		if(name == "chip")
			Table().seats.PayWin(Table().seats.OwnSeatId(), count, "races");
		else
			server.account.Add(Config::GetItemId(name), count);
	}
}
}

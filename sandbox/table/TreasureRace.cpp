#include "TreasureRace.h"

#include "BossVisits.h"
#include "ConfigTables.h"
#include "GameRules.h"
#include "RoomFish.h"
#include "SeaBeastHunt.h"
#include "Staging.h"
#include "Time.h"
#include "Timetable.h"
#include "Worth.h"

using namespace std;

namespace Rivu {
namespace {
	constexpr double FIRST_SECONDS = 210, INTERVAL_SECONDS = 420, RANKS_SECONDS = 1.5, FISH_SECONDS = 4;
	constexpr const char *TABLE = "ct_treasure_task";
	constexpr int TASKS = 8;
}

void TreasureRace::Begin()
{
	phase = AWAY;
	bool isCalm = Table().isQuiet || Staging::IsCalm(server.account) || !Timetable::IsOpen(server.account, server.Now(), "treasure");
	next = isCalm ? 0 : Time::RealTime() + FIRST_SECONDS;
	if(optional<double> soon = Staging::RaceIn(server.account))
		next = Time::RealTime() + *soon;
}

void TreasureRace::Send(const char *action, Json more)
{
	more.Set("action", action);
	more.Set("taskId", taskId);
	server.Send("cmptt_task", more);
}

void TreasureRace::Update()
{
	double now = Time::RealTime();
	if(!next || !Table().IsSeated())
		return;
	// A race and the Sea Beast do not come at the same time.
	constexpr double LONGEST_RACE_SECONDS = 200;
	if(phase == AWAY && now >= next &&
		(Staging::RaceIn(server.account) ||
			(!server.Feature<SeaBeastHunt>().IsNear(LONGEST_RACE_SECONDS) && server.Feature<BossVisits>().ReserveWater()))) {
		// Tasks of the room; rooms without one use the last.
		vector<int> tasks;
		for(int task = 1; task <= TASKS; ++task)
			if(ConfigTables::ReadCell(TABLE, "task_scene", task) == Table().Room())
				tasks.push_back(task);
		taskId = tasks.empty() ? TASKS : tasks[races++ % tasks.size()];
		targets.clear();
		racers.clear();
		// A staged race ends after a few fish.
		int part = Staging::IsLucky(server.account) ? 4 : 1;
		for(const char *i : {"1", "2", "3"})
			targets[ConfigTables::ReadCell(TABLE, Text("target") + i, taskId)] = ConfigTables::ReadCell(TABLE, Text("number") + i, taskId) /
				part;
		phase = READY;
		ends = now + GameRules::TREASURE_DELAY_SECONDS;
		Send("ready", Json::Object());
	}
	else if(phase == READY && now >= ends) {
		int seconds = ConfigTables::ReadCell(TABLE, "task_time", taskId);
		phase = RACE;
		ends = now + seconds;
		for(int seatId = 1; seatId <= TableSeats::SEATS; ++seatId)
			before[seatId] = Table().seats.StatsOf(seatId);
		Send("start", {{"timeLong", seconds}});
	}
	else if(phase == RACE && now >= ends)
		End();
	else if(phase == RACE) {
		if(now >= nextFish) {
			nextFish = now + FISH_SECONDS;
			SendWanted();
		}
		if(isNew && now >= nextRank) {
			isNew = false;
			nextRank = now + RANKS_SECONDS;
			Send("rank", {{"ranks", Ranks()}});
		}
	}
}

void TreasureRace::SendWanted()
{
	// A seat without a catch is not in the list.
	auto own = ranges::find(racers, Table().seats.OwnSeat(), &Racer::seatId);
	vector<int> wanted;
	for(auto [kind, number] : targets)
		if(own == racers.end() || !own->caught.contains(kind) || own->caught.at(kind) < number)
			wanted.push_back(kind);
	if(wanted.empty())
		return;
	if(Text track = RoomFish::TrackWith(wanted[size_t(Table().dice(int(wanted.size())))]); !track.empty())
		Table().water.SendGroup(track + "_" + to_string(1 + Table().dice(4)));
}

int TreasureRace::CaughtCount(const Racer &racer) const
{
	int done = 0;
	for(auto [kind, count] : racer.caught)
		done += min(count, targets.at(kind));
	return done;
}

void TreasureRace::ForgetWhoHasLeft()
{
	erase_if(racers, [this](const Racer &racer) {
		return Table().seats[racer.seatId].emptyUntil || Table().seats.UserIdOf(racer.seatId) != racer.userId;
	});
}

Json TreasureRace::Ranks() const
{
	Json ranks = Json::Object();
	for(size_t i = 0; i < racers.size(); ++i) {
		Json kinds = Json::Object();
		for(auto [kind, count] : racers[i].caught)
			kinds.Set(to_string(kind), count);
		ranks.Set(to_string(i + 1), Json{{"uid", racers[i].userId}, {"catch", kinds}});
	}
	return ranks;
}

void TreasureRace::CountCatch(int seatId, int kind)
{
	if(phase != RACE || !targets.contains(kind))
		return;
	ForgetWhoHasLeft();
	auto racer = ranges::find(racers, seatId, &Racer::seatId);
	if(racer == racers.end())
		racer = racers.insert(racer, {seatId, Table().seats.UserIdOf(seatId)});
	++racer->caught[kind];
	isNew = true;
	// With the same score the first one stays ahead.
	for(; racer != racers.begin() && CaughtCount(*racer) > CaughtCount(*prev(racer)); --racer)
		swap(*racer, *prev(racer));
	int wanted = 0;
	for(auto [target, number] : targets)
		wanted += number;
	if(CaughtCount(*racer) == wanted)
		End();
}

int64_t TreasureRace::AverageShotCost(int seatId)
{
	const TableSeats::Stats now = Table().seats.StatsOf(seatId), &then = before[seatId];
	return now.shots > then.shots ? (now.paid - then.paid) / (now.shots - then.shots)
								  : ConfigTables::WeaponCost(Table().seats[seatId].weaponId);
}

Json TreasureRace::Prize(int seatId)
{
	constexpr int SHOTS = 200, FEW_SHOTS = 50;
	const int worth = ConfigTables::ReadCell(TABLE, "reward", taskId);
	const int64_t stake = AverageShotCost(seatId);
	const Text kind = Staging::RacePrize(server.account).value_or(array{"chip", "chip", "dmd", "items"}[size_t(Table().dice(4))]);
	if(kind == "chip")
		return {{"chip", SHOTS * stake}};
	if(!Table().dice.IsOneIn(1 / Worth::EarnedShare(server.account, stake)))
		return {{"chip", FEW_SHOTS * stake}};
	return kind == "dmd" ? Json{{"dmd", 5 + worth / 6000}} : Json{{Account::LOCK, 3}, {Account::FREEZE, 2}};
}

// The best player wins the treasure.
void TreasureRace::End()
{
	phase = AWAY;
	next = Time::RealTime() + INTERVAL_SECONDS;
	ForgetWhoHasLeft();
	Json reward = Json::Object();
	if(!racers.empty()) {
		const int winner = racers[0].seatId;
		reward = Prize(winner);
		if(winner == Table().seats.OwnSeat())
			for(const auto &[name, count] : reward.Members())
				name == "chip" ? Table().seats.PayWin(winner, count.As<int64_t>(), "races")
							   : server.account.Add(name == "dmd" ? Text(Account::DIAMONDS) : name, count.As<int64_t>());
	}
	Send("finish", {{"ranks", Ranks()}, {"reward", reward}});
}
}

#include "TreasureRace.h"

#include "BossVisits.h"
#include "ConfigTables.h"
#include "GameRules.h"
#include "RoomFish.h"
#include "SeaBeastHunt.h"
#include "Staging.h"
#include "Time.h"
#include "Timetable.h"

using namespace std;

namespace Rivu {
namespace {
	constexpr double FIRST = 210, BETWEEN = 420, RANKS = 1.5, FISH = 4;
	constexpr const char *TABLE = "ct_treasure_task";
	constexpr int TASKS = 8;
}

[[maybe_unused]] static const bool isKnown = [] {
	TableServer::struck = [](Sandbox &server, int seatId, int kind) { server.At<TreasureRace>().Caught(seatId, kind); };
	return TableServer::Tells([](Sandbox &server, TableServer::Caught &caught) { TableServer::struck(server, caught.seatId, caught.kind); });
}();

void TreasureRace::Begin()
{
	phase = AWAY;
	bool isCalm = Table().isQuiet || Staging::IsCalm(server.books) || !Timetable::IsOpen(server.books, server.Now(), "treasure");
	next = isCalm ? 0 : Time::RealTime() + FIRST;
	if(optional<double> soon = Staging::RaceIn(server.books))
		next = Time::RealTime() + *soon;
}

void TreasureRace::Say(const char *action, Json more)
{
	more.Set("action", action);
	more.Set("taskId", taskId);
	server.Say("cmptt_task", more);
}

void TreasureRace::Update()
{
	double now = Time::RealTime();
	if(!next || !Table().IsSeated())
		return;
	// They would stand in each other's way.
	constexpr double LONGEST = 200;
	if(phase == AWAY && now >= next && (Staging::RaceIn(server.books) || (!server.At<SeaBeastHunt>().IsNear(LONGEST) && server.At<BossVisits>().TakeWater()))) {
		// Those of the room; rooms without one have the last.
		vector<int> tasks;
		for(int task = 1; task <= TASKS; ++task)
			if(ConfigTables::Cell(TABLE, "task_scene", task) == Table().Room())
				tasks.push_back(task);
		taskId = tasks.empty() ? TASKS : tasks[races++ % tasks.size()];
		targets.clear();
		racers.clear();
		// For those who want to see something, a few are enough.
		int part = Staging::IsLucky(server.books) ? 4 : 1;
		for(const char *i : {"1", "2", "3"})
			targets[ConfigTables::Cell(TABLE, Text("target") + i, taskId)] = ConfigTables::Cell(TABLE, Text("number") + i, taskId) / part;
		phase = READY;
		ends = now + GameRules::TREASURE_DELAY_SECONDS;
		Say("ready", Json::Object());
	}
	else if(phase == READY && now >= ends) {
		int seconds = ConfigTables::Cell(TABLE, "task_time", taskId);
		phase = RACE;
		ends = now + seconds;
		Say("start", {{"timeLong", seconds}});
	}
	else if(phase == RACE && now >= ends)
		End();
	else if(phase == RACE) {
		if(now >= nextFish) {
			nextFish = now + FISH;
			SendWanted();
		}
		if(isNew && now >= nextRank) {
			isNew = false;
			nextRank = now + RANKS;
			Say("rank", {{"ranks", Ranks()}});
		}
	}
}

void TreasureRace::SendWanted()
{
	// Who has caught none is no racer yet.
	auto own = ranges::find(racers, Table().OwnSeat(), &Racer::seatId);
	vector<int> wanted;
	for(auto [kind, number] : targets)
		if(own == racers.end() || !own->caught.contains(kind) || own->caught.at(kind) < number)
			wanted.push_back(kind);
	if(wanted.empty())
		return;
	if(Text track = RoomFish::With(wanted[size_t(Table().Dice(int(wanted.size())))]); !track.empty())
		Table().SendGroup(track + "_" + to_string(1 + Table().Dice(4)));
}

int TreasureRace::Done(const Racer &racer) const
{
	int done = 0;
	for(auto [kind, count] : racer.caught)
		done += min(count, targets.at(kind));
	return done;
}

void TreasureRace::ForgetWhoHasLeft()
{
	erase_if(racers, [this](const Racer &racer) { return !Table().IsTaken(racer.seatId) || Table().UserOf(racer.seatId) != racer.userId; });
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

void TreasureRace::Caught(int seatId, int kind)
{
	if(phase != RACE || !targets.contains(kind))
		return;
	ForgetWhoHasLeft();
	auto racer = ranges::find(racers, seatId, &Racer::seatId);
	if(racer == racers.end())
		racer = racers.insert(racer, {seatId, Table().UserOf(seatId)});
	++racer->caught[kind];
	isNew = true;
	// Of two with as many the first one stays ahead.
	for(; racer != racers.begin() && Done(*racer) > Done(*prev(racer)); --racer)
		swap(*racer, *prev(racer));
	int wanted = 0;
	for(auto [target, number] : targets)
		wanted += number;
	if(Done(*racer) == wanted)
		End();
}

// The treasure is for who has caught most.
void TreasureRace::End()
{
	constexpr int SHOTS = 200;
	phase = AWAY;
	next = Time::RealTime() + BETWEEN;
	ForgetWhoHasLeft();
	Json reward = Json::Object();
	if(!racers.empty()) {
		int winner = racers[0].seatId, worth = ConfigTables::Cell(TABLE, "reward", taskId);
		Text prize = Staging::RacePrize(server.books).value_or(array{"chip", "chip", "dmd", "items"}[size_t(Table().Dice(4))]);
		if(prize == "chip")
			reward.Set("chip", SHOTS * ConfigTables::Cost(Table().WeaponOf(winner)));
		else if(prize == "dmd")
			reward.Set("dmd", 5 + worth / 6000);
		else {
			reward.Set(Books::LOCK, 3);
			reward.Set(Books::FREEZE, 2);
		}
		if(winner == Table().OwnSeat())
			for(const auto &[name, count] : reward.Members())
				name == "chip" ? Table().Earn(winner, count.As<int64_t>(), "races") : server.books.Add(name == "dmd" ? Text(Books::DIAMONDS) : name, count.As<int64_t>());
	}
	Say("finish", {{"ranks", Ranks()}, {"reward", reward}});
}
}

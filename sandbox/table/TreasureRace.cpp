#include "TreasureRace.h"

#include "BossVisits.h"
#include "ConfigTables.h"
#include "GameRules.h"
#include "RoomFish.h"
#include "SeaBeastHunt.h"
#include "Time.h"
#include "Timetable.h"

using namespace std;

namespace Rivu {
namespace {
	constexpr double FIRST = 210, BETWEEN = 420, RANKS = 1.5, FISH = 6;
	constexpr const char *TABLE = "ct_treasure_task";
	constexpr int TASKS = 8;
}

[[maybe_unused]] static const bool isKnown = TableServer::Tells([](Sandbox &server, TableServer::Caught &caught) { server.At<TreasureRace>().Caught(caught.seatId, caught.kind); });

void TreasureRace::Begin()
{
	phase = AWAY;
	bool isCalm = Table().isQuiet || server.books.notes.Has("calm") || !Timetable::IsOpen(server.books, server.Now(), "treasure");
	next = isCalm ? 0 : Time::RealTime() + FIRST;
	if(server.books.notes.Has("treasure"))
		next = Time::RealTime() + server.books.notes.At("treasure").As<double>();
}

void TreasureRace::Say(const char *action, Json more)
{
	more.Set("action", action);
	more.Set("gameId", 28);
	more.Set("taskId", taskId);
	server.Say({{"cmd", "cmptt_task"}, {"result", std::move(more)}});
}

void TreasureRace::Update()
{
	double now = Time::RealTime();
	if(!next || !Table().IsSeated())
		return;
	// They would stand in each other's way.
	constexpr double LONGEST = 200;
	if(phase == AWAY && now >= next && (server.books.notes.Has("treasure") || (!server.At<SeaBeastHunt>().IsNear(LONGEST) && server.At<BossVisits>().TakeWater()))) {
		// Those of the room; rooms without one have the last.
		vector<int> tasks;
		for(int task = 1; task <= TASKS; ++task)
			if(ConfigTables::Cell(TABLE, "task_scene", task) == Table().Room())
				tasks.push_back(task);
		taskId = tasks.empty() ? TASKS : tasks[races++ % tasks.size()];
		targets.clear();
		caught.clear();
		// For those who want to see something, a few are enough.
		int part = server.books.notes.Has("luck") ? 4 : 1;
		for(const char *i : {"1", "2", "3"})
			targets[ConfigTables::Cell(TABLE, Text("target") + i, taskId)] = ConfigTables::Cell(TABLE, Text("number") + i, taskId) / part;
		phase = READY;
		ends = now + GameRules::TREASURE_BEGINS_AFTER;
		Say("ready", Json::Object());
	}
	else if(phase == READY && now >= ends) {
		int seconds = ConfigTables::Cell(TABLE, "task_time", taskId);
		phase = RACE;
		ends = now + seconds;
		Say("start", {{"timeLong", seconds}});
	}
	else if(phase == RACE && now >= ends)
		End(0);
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
	// Who has caught none stands in no ranking yet.
	auto own = caught.find(Table().OwnSeat());
	vector<int> wanted;
	for(auto [kind, number] : targets)
		if(own == caught.end() || !own->second.contains(kind) || own->second.at(kind) < number)
			wanted.push_back(kind);
	if(wanted.empty())
		return;
	if(Text track = RoomFish::With(wanted[size_t(Table().Dice(int(wanted.size())))]); !track.empty())
		Table().SendGroup(track + "_" + to_string(1 + Table().Dice(4)));
}

int TreasureRace::Done(int seatId) const
{
	int done = 0;
	auto own = caught.find(seatId);
	if(own != caught.end())
		for(auto [kind, count] : own->second)
			done += min(count, targets.at(kind));
	return done;
}

Json TreasureRace::Ranks() const
{
	vector<int> seats;
	for(const auto &[seatId, kinds] : caught)
		seats.push_back(seatId);
	ranges::stable_sort(seats, greater(), [this](int seatId) { return Done(seatId); });
	Json ranks = Json::Object();
	for(size_t i = 0; i < seats.size(); ++i) {
		Json kinds = Json::Object();
		for(auto [kind, count] : caught.at(seats[i]))
			kinds.Set(to_string(kind), count);
		ranks.Set(to_string(i + 1), Json{{"uid", server.At<TableServer>().UserOf(seats[i])}, {"catch", kinds}});
	}
	return ranks;
}

void TreasureRace::Caught(int seatId, int kind)
{
	if(phase != RACE || !targets.contains(kind))
		return;
	++caught[seatId][kind];
	isNew = true;
	int wanted = 0;
	for(auto [target, number] : targets)
		wanted += number;
	if(Done(seatId) == wanted)
		End(seatId);
}

// The winner stands first, whoever else has as many.
void TreasureRace::End(int winner)
{
	phase = AWAY;
	next = Time::RealTime() + BETWEEN;
	Json reward = Json::Object();
	if(winner) {
		int worth = ConfigTables::Cell(TABLE, "reward", taskId);
		Text prize = server.books.notes.Has("prize") ? server.books.notes.At("prize").ToText() : array{"chip", "chip", "dmd", "items"}[size_t(Table().Dice(4))];
		if(prize == "chip")
			reward.Set("chip", worth * 10);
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

#include "ConfigTables.h"
#include "GameRules.h"
#include "ItemId.h"
#include "Mailbox.h"
#include "Random.h"
#include "ReadNote.h"
#include "RedDots.h"
#include "Relics.h"
#include "ServerDay.h"
#include "Worth.h"

using namespace std;

namespace Rivu {
namespace {
	// The task for gifts to others comes when the player can give something away.
	vector<ServerDay::Task> TasksOf(const Books &books)
	{
		vector<ServerDay::Task> tasks{ServerDay::FISH, ServerDay::GOLDEN, ServerDay::BOSSES, ServerDay::LOCKS, ServerDay::FREEZES,
			ServerDay::WINS, ServerDay::SHOTS, ServerDay::MINUTES, ServerDay::SPINS};
		if(ReadNote<int>(books, "trades"))
			tasks.push_back(ServerDay::GIFTS);
		return tasks;
	}
	constexpr const char *BOXES = "boxes";

	int Points(const Books &books, double now)
	{
		int points = 0;
		for(int task : TasksOf(books))
			if(ServerDay::Done(books, now, task) >= ConfigTables::Cell("ct_daily_quest", "zw_quest_goal", task))
				points += ConfigTables::Cell("ct_daily_quest", "quest_activevalue", task);
		return points;
	}
	vector<int32_t> Opened(const Books &books, double now)
	{
		vector<int32_t> boxes;
		ReadMember(ServerDay::Notes(books, now), BOXES, boxes);
		return boxes;
	}

	// Sums in the tables are those of a player's first days, and grow since. The great box ends a full day, so its least sum is worth more
	// than any other box.
	int64_t Coins(const Books &books, int count, bool isGreat)
	{
		constexpr double SHOTS = 10, A_SHOT_MORE = 5000, GREAT_SHOTS = 65, A_GREAT_SHOT_MORE = 7000;
		return Relics::Reward(books,
			Worth::Gift(books, isGreat ? GREAT_SHOTS + count / A_GREAT_SHOT_MORE : SHOTS + count / A_SHOT_MORE, count));
	}
	// The real sum for each sum in the tables, for the client to show. No two sums in the tables are the same.
	Json AllCoins(const Books &books)
	{
		Json all = Json::Array();
		auto tell = [&](const char *table, const char *thing, const char *number, int id, bool isGreat) {
			if(int count = ConfigTables::Cell(table, number, id); ConfigTables::Cell(table, thing, id) == Money::COINS)
				all.Append({{"from", count}, {"to", Coins(books, count, isGreat)}});
		};
		for(int level = 1; level < GameRules::LAST_TASK_BOX; ++level)
			tell("ct_dailyquest_reward", "reward1_type", "reward1_number", level, false);
		for(int place = 1; ConfigTables::Cell("ct_dailyquest_lucky", "probability", place); ++place)
			tell("ct_dailyquest_lucky", "item_id", "number", place, true);
		return all;
	}

	// A prize of the great box, by its chances in ten thousand.
	int Draw()
	{
		int place = 1;
		for(int luck = Random::Range(0, 10'000); (luck -= ConfigTables::Cell("ct_dailyquest_lucky", "probability", place)) >= 0;)
			++place;
		return place;
	}

	bool IsReady(const Books &books, double now, int level)
	{
		int needed = ConfigTables::Cell("ct_dailyquest_reward", "active_value", level);
		vector<int32_t> boxes = Opened(books, now);
		return needed && Points(books, now) >= needed && ranges::find(boxes, level) == boxes.end();
	}

	// The content of a box, by item; `place` is where the light of the great box stops.
	map<int, int64_t> Open(Books &books, double now, int level, int &place)
	{
		Json notes = ServerDay::Notes(books, now);
		vector<int32_t> boxes = Opened(books, now);
		boxes.push_back(level);
		notes.Set(BOXES, boxes);
		ServerDay::Keep(books, notes);
		place = level == GameRules::LAST_TASK_BOX ? Draw() : 0;
		map<int, int64_t> prizes;
		if(place)
			prizes[ConfigTables::Cell("ct_dailyquest_lucky", "item_id", place)] = ConfigTables::Cell("ct_dailyquest_lucky", "number",
				place);
		else
			for(const char *which : {"reward1", "reward2"})
				prizes[ConfigTables::Cell("ct_dailyquest_reward", which + "_type"s, level)] += ConfigTables::Cell("ct_dailyquest_reward",
					which + "_number"s, level);
		if(auto coins = prizes.find(Money::COINS); coins != prizes.end())
			coins->second = Coins(books, int(coins->second), level == GameRules::LAST_TASK_BOX);
		if(auto laser = prizes.extract(ItemId::LASER1)) {
			laser.key() = Worth::Laser(books);
			prizes.insert(std::move(laser));
		}
		return prizes;
	}
}

// Boxes that could have been opened on the player's last day come by mail.
LEFT_OVER("today")
{
	double last = ServerDay::Before(server.books, server.Now());
	map<Text, int64_t> left;
	for(int level = 1, place; last > 0 && level <= GameRules::LAST_TASK_BOX; ++level)
		if(IsReady(server.books, last, level))
			for(auto [item, count] : Open(server.books, last, level, place))
				left[ConfigTables::Thing(item)] += count;
	Mailbox::WriteLeft(server.books, server.Now(), "每日任务", left, "string_letter_daily");
}

// Boxes that can be opened.
RED_DOT("dailyTask")
{
	int ready = 0;
	for(int level = 1; int needed = ConfigTables::Cell("ct_dailyquest_reward", "active_value", level); ++level)
		ready += Points(books, now) >= needed;
	return ready - int(Opened(books, now).size());
}

ANSWER("daily_quest_update")
{
	Json list = Json::Array();
	for(int task : TasksOf(books))
		list.Append({{"Id", to_string(task)}, {"v", ServerDay::Done(books, Now(), task)}});
	Reply({{"totalValue", Points(books, Now())}, {"list", list}, {"gotReward", Opened(books, Now())}, {"coins", AllCoins(books)}});
}

ANSWER("daily_quest_reward")
{
	int level = params.At("rewardLevel").As<int>(), place = 0;
	if(!IsReady(books, Now(), level))
		return Reply({{"code", 1}, {"gotReward", Opened(books, Now())}, {"rwx", Json::Object()}});
	Json rwx = Json::Object();
	for(auto [item, count] : Open(books, Now(), level, place)) {
		Text thing = ConfigTables::Thing(item);
		books.Add(thing, count);
		rwx.Set(item == Money::COINS ? "chip" : item == Money::DIAMONDS ? "dmd" : thing, count);
	}
	Reply({{"userId", USER}, {"rewardLevel", level}, {"position_id", place}, {"gotReward", Opened(books, Now())}, {"rwx", rwx}});
}
}

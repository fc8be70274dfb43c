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
	vector<ServerDay::Task> TasksOf(const Account &account)
	{
		vector<ServerDay::Task> tasks{ServerDay::FISH, ServerDay::GOLDEN, ServerDay::BOSSES, ServerDay::LOCKS, ServerDay::FREEZES,
			ServerDay::WINS, ServerDay::SHOTS, ServerDay::MINUTES, ServerDay::SPINS};
		if(ReadNote<int>(account, "trades"))
			tasks.push_back(ServerDay::GIFTS);
		return tasks;
	}

	constexpr const char *BOXES = "boxes";

	int Points(const Account &account, double now)
	{
		int points = 0;
		for(int task : TasksOf(account))
			if(ServerDay::TaskCount(account, now, task) >= ConfigTables::ReadCell("ct_daily_quest", "zw_quest_goal", task))
				points += ConfigTables::ReadCell("ct_daily_quest", "quest_activevalue", task);
		return points;
	}

	vector<int32_t> Opened(const Account &account, double now)
	{
		vector<int32_t> boxes;
		ReadMember(ServerDay::NotesOfToday(account, now), BOXES, boxes);
		return boxes;
	}

	// Sums in the tables are those of a player's first days, and grow since. The great box ends a full day, so its least sum is worth more
	// than any other box.
	int64_t Coins(const Account &account, int count, bool isGreat)
	{
		constexpr double SHOTS = 10, A_SHOT_MORE = 5000, GREAT_SHOTS = 65, A_GREAT_SHOT_MORE = 7000;
		return Relics::WithRewardBonus(account,
			Worth::GiftOfShots(account, isGreat ? GREAT_SHOTS + count / A_GREAT_SHOT_MORE : SHOTS + count / A_SHOT_MORE, count));
	}

	// The real sum for each sum in the tables, for the client to show. No two sums in the tables are the same.
	Json AllCoins(const Account &account)
	{
		Json all = Json::Array();
		auto tell = [&](const char *table, const char *thing, const char *number, int id, bool isGreat) {
			if(int count = ConfigTables::ReadCell(table, number, id); ConfigTables::ReadCell(table, thing, id) == Money::COINS)
				all.Append({{"from", count}, {"to", Coins(account, count, isGreat)}});
		};
		for(int level = 1; level < GameRules::LAST_TASK_BOX; ++level)
			tell("ct_dailyquest_reward", "reward1_type", "reward1_number", level, false);
		for(int place = 1; ConfigTables::ReadCell("ct_dailyquest_lucky", "probability", place); ++place)
			tell("ct_dailyquest_lucky", "item_id", "number", place, true);
		return all;
	}

	// A prize of the great box, by its chances in ten thousand.
	int Draw()
	{
		int place = 1;
		for(int luck = Random::Range(0, 10'000); (luck -= ConfigTables::ReadCell("ct_dailyquest_lucky", "probability", place)) >= 0;)
			++place;
		return place;
	}

	bool IsReady(const Account &account, double now, int level)
	{
		int needed = ConfigTables::ReadCell("ct_dailyquest_reward", "active_value", level);
		vector<int32_t> boxes = Opened(account, now);
		return needed && Points(account, now) >= needed && ranges::find(boxes, level) == boxes.end();
	}

	// The content of a box, by item; `place` is where the light of the great box stops.
	map<int, int64_t> Open(Account &account, double now, int level, int &place)
	{
		Json notes = ServerDay::NotesOfToday(account, now);
		vector<int32_t> boxes = Opened(account, now);
		boxes.push_back(level);
		notes.Set(BOXES, boxes);
		ServerDay::SaveNotes(account, notes);
		place = level == GameRules::LAST_TASK_BOX ? Draw() : 0;
		map<int, int64_t> prizes;
		if(place)
			prizes[ConfigTables::ReadCell("ct_dailyquest_lucky", "item_id", place)] = ConfigTables::ReadCell("ct_dailyquest_lucky",
				"number", place);
		else
			for(const char *which : {"reward1", "reward2"})
				prizes[ConfigTables::ReadCell("ct_dailyquest_reward", which + "_type"s, level)] +=
					ConfigTables::ReadCell("ct_dailyquest_reward", which + "_number"s, level);
		if(auto coins = prizes.find(Money::COINS); coins != prizes.end())
			coins->second = Coins(account, int(coins->second), level == GameRules::LAST_TASK_BOX);
		if(auto laser = prizes.extract(ItemId::LASER1)) {
			laser.key() = Worth::LaserCardFor(account);
			prizes.insert(std::move(laser));
		}
		return prizes;
	}
}

// Boxes that could have been opened on the player's last day come by mail.
UNCOLLECTED("today")
{
	double last = ServerDay::LastActiveDay(server.account, server.Now());
	map<Text, int64_t> left;
	for(int level = 1, place; last > 0 && level <= GameRules::LAST_TASK_BOX; ++level)
		if(IsReady(server.account, last, level))
			for(auto [item, count] : Open(server.account, last, level, place))
				left[ConfigTables::RewardName(item)] += count;
	Mailbox::WriteUncollected(server.account, server.Now(), "每日任务", left, "string_letter_daily");
}

// Boxes that can be opened.
RED_DOT("dailyTask")
{
	int ready = 0;
	for(int level = 1; int needed = ConfigTables::ReadCell("ct_dailyquest_reward", "active_value", level); ++level)
		ready += Points(account, now) >= needed;
	return ready - int(Opened(account, now).size());
}

ANSWER("daily_quest_update")
{
	Json list = Json::Array();
	for(int task : TasksOf(account))
		list.Append({{"Id", to_string(task)}, {"v", ServerDay::TaskCount(account, Now(), task)}});
	Reply({{"totalValue", Points(account, Now())}, {"list", list}, {"gotReward", Opened(account, Now())}, {"coins", AllCoins(account)}});
}

ANSWER("daily_quest_reward")
{
	int level = params.At("rewardLevel").As<int>(), place = 0;
	if(!IsReady(account, Now(), level))
		return Reply({{"code", 1}, {"gotReward", Opened(account, Now())}, {"rwx", Json::Object()}});
	Json rwx = Json::Object();
	for(auto [item, count] : Open(account, Now(), level, place)) {
		Text thing = ConfigTables::RewardName(item);
		account.Add(thing, count);
		rwx.Set(item == Money::COINS ? "chip" : item == Money::DIAMONDS ? "dmd" : thing, count);
	}
	Reply({{"userId", USER}, {"rewardLevel", level}, {"position_id", place}, {"gotReward", Opened(account, Now())}, {"rwx", rwx}});
}
}

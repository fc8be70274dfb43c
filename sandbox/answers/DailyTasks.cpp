#include "ConfigTables.h"
#include "GameRules.h"
#include "ItemId.h"
#include "Mailbox.h"
#include "Random.h"
#include "RedDots.h"
#include "Relics.h"
#include "ServerDay.h"
#include "Worth.h"

using namespace std;

namespace Rivu {
namespace {
	// The task for gifts to others comes when the player can give something away.
	vector<ServerDay::Task> TasksFor(const Account &account)
	{
		vector<ServerDay::Task> tasks{ServerDay::FISH, ServerDay::GOLDEN, ServerDay::BOSSES, ServerDay::LOCKS, ServerDay::FREEZES,
			ServerDay::WINS, ServerDay::SHOTS, ServerDay::MINUTES, ServerDay::SPINS};
		if(account.Read(Notes::CAN_GIVE))
			tasks.push_back(ServerDay::GIFTS);
		return tasks;
	}

	// The boxes that were opened on a day.
	const Note<vector<int32_t>> OPENED_BOXES{"boxes"};

	int PointsToday(const Account &account, double now)
	{
		int points = 0;
		for(ServerDay::Task task : TasksFor(account)) {
			if(ServerDay::TaskProgress(account, now, task) >= ConfigTables::ReadCell("ct_daily_quest", "zw_quest_goal", task))
				points += ConfigTables::ReadCell("ct_daily_quest", "quest_activevalue", task);
		}
		return points;
	}

	// Sums in the tables are those of a player's first days, and grow since. The great box ends a full day, so its least sum is worth more
	// than any other box.
	int64_t PresentCoins(const Account &account, int coins, bool isGreat)
	{
		constexpr double MIN_SHOTS = 10;
		constexpr double COINS_PER_SHOT = 5000;
		constexpr double MIN_GREAT_SHOTS = 65;
		constexpr double COINS_PER_GREAT_SHOT = 7000;
		const double shots = isGreat ? MIN_GREAT_SHOTS + coins / COINS_PER_GREAT_SHOT : MIN_SHOTS + coins / COINS_PER_SHOT;
		return Relics::WithRewardBonus(account, Worth::GiftOfShots(account, shots, coins));
	}

	// The real sum for each sum in the tables, for the client to show. No two sums in the tables are the same.
	Json AllPresentCoins(const Account &account)
	{
		Json sums = Json::Array();
		auto add = [&](const char *table, const char *itemColumn, const char *countColumn, int id, bool isGreat) {
			if(int coins = ConfigTables::ReadCell(table, countColumn, id); ConfigTables::ReadCell(table, itemColumn, id) == Money::COINS)
				sums.Append({{"from", coins}, {"to", PresentCoins(account, coins, isGreat)}});
		};
		for(int level = 1; level < GameRules::LAST_TASK_BOX; ++level)
			add("ct_dailyquest_reward", "reward1_type", "reward1_number", level, false);
		for(int place = 1; ConfigTables::ReadCell("ct_dailyquest_lucky", "probability", place); ++place)
			add("ct_dailyquest_lucky", "item_id", "number", place, true);
		return sums;
	}

	// The place of a prize in the great box. The first one is 1.
	int DrawPlace()
	{
		vector<int> weights;
		while(const int weight = ConfigTables::ReadCell("ct_dailyquest_lucky", "probability", int(weights.size()) + 1))
			weights.push_back(weight);
		return Random::PickIndex(weights) + 1;
	}

	bool IsBoxReady(const Account &account, double now, int level)
	{
		int needed = ConfigTables::ReadCell("ct_dailyquest_reward", "active_value", level);
		const vector<int32_t> opened = ServerDay::Read(account, now, OPENED_BOXES);
		return needed && PointsToday(account, now) >= needed && !ranges::count(opened, level);
	}

	struct Box {
		// How many there are of each item.
		map<int, int64_t> prizes;
		// Where the light of the great box stops; 0 for the other boxes.
		int place = 0;
	};

	// Draws what the tables say for a box of this level.
	Box DrawContent(int level)
	{
		Box box;
		auto add = [&](const char *table, const Text &itemColumn, const Text &countColumn, int id) {
			box.prizes[ConfigTables::ReadCell(table, itemColumn, id)] += ConfigTables::ReadCell(table, countColumn, id);
		};
		if(level == GameRules::LAST_TASK_BOX) {
			box.place = DrawPlace();
			add("ct_dailyquest_lucky", "item_id", "number", box.place);
		}
		else {
			for(const Text reward : {"reward1", "reward2"})
				add("ct_dailyquest_reward", reward + "_type", reward + "_number", level);
		}
		return box;
	}

	// Marks the box as opened, and returns what the player gets, which the caller has to book.
	Box OpenBox(Account &account, double now, int level)
	{
		vector<int32_t> opened = ServerDay::Read(account, now, OPENED_BOXES);
		opened.push_back(level);
		ServerDay::Write(account, now, OPENED_BOXES, opened);
		Box box = DrawContent(level);
		if(auto coins = box.prizes.find(Money::COINS); coins != box.prizes.end())
			coins->second = PresentCoins(account, int(coins->second), level == GameRules::LAST_TASK_BOX);
		if(auto laser = box.prizes.extract(ItemId::LASER1)) {
			laser.key() = Worth::LaserCardForGift(account);
			box.prizes.insert(std::move(laser));
		}
		return box;
	}
}

// Boxes that could have been opened on the player's last day come by mail.
UNCOLLECTED(ServerDay::TODAY)
{
	const double lastDayStart = ServerDay::LastActiveDayStart(server.account, server.Now());
	map<Text, int64_t> itemCounts;
	for(int level = 1; lastDayStart > 0 && level <= GameRules::LAST_TASK_BOX; ++level) {
		if(IsBoxReady(server.account, lastDayStart, level)) {
			for(auto [item, count] : OpenBox(server.account, lastDayStart, level).prizes)
				itemCounts[ConfigTables::RewardName(item)] += count;
		}
	}
	Mailbox::WriteUncollected(server.account, server.Now(), "每日任务", itemCounts, "string_letter_daily");
}

// Boxes that can be opened.
RED_DOT("dailyTask")
{
	int ready = 0;
	for(int level = 1; int needed = ConfigTables::ReadCell("ct_dailyquest_reward", "active_value", level); ++level) {
		if(PointsToday(account, now) >= needed)
			++ready;
	}
	return ready - int(ServerDay::Read(account, now, OPENED_BOXES).size());
}

ANSWER("daily_quest_update")
{
	Json list = Json::Array();
	for(ServerDay::Task task : TasksFor(account))
		list.Append({{"Id", to_string(task)}, {"v", ServerDay::TaskProgress(account, Now(), task)}});
	Reply({
		{"totalValue", PointsToday(account, Now())},
		{"list", list},
		{"gotReward", ServerDay::Read(account, Now(), OPENED_BOXES)},
		{"coins", AllPresentCoins(account)},
	});
}

ANSWER("daily_quest_reward")
{
	int level = params.At("rewardLevel").As<int>();
	if(!IsBoxReady(account, Now(), level))
		return Reply({{"code", 1}, {"gotReward", ServerDay::Read(account, Now(), OPENED_BOXES)}, {"rwx", Json::Object()}});

	const Box box = OpenBox(account, Now(), level);
	Json rewards = Json::Object();
	for(auto [item, count] : box.prizes) {
		const Text itemName = ConfigTables::RewardName(item);
		account.Add(itemName, count);
		if(item == Money::COINS)
			rewards.Set("chip", count);
		else
			rewards.Set(item == Money::DIAMONDS ? "dmd" : itemName, count);
	}

	Reply({
		{"userId", USER_ID},
		{"rewardLevel", level},
		{"position_id", box.place},
		{"gotReward", ServerDay::Read(account, Now(), OPENED_BOXES)},
		{"rwx", rewards},
	});
}
}

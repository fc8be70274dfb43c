// The tasks of a day, at tables and machines: their points open boxes.
#include "client/core/GameRules.h"
#include "client/core/ItemId.h"
#include "client/tables/Items.h"
#include "client/tables/Tasks.h"
#include "engine/core/Random.h"
#include "sandbox/account/VipStatus.h"
#include "sandbox/calendar/DailyValues.h"
#include "sandbox/shared/ConfigTables.h"
#include "sandbox/shared/Economy.h"
#include "sandbox/shared/Mailbox.h"
#include "sandbox/shared/RedDots.h"
#include "sandbox/shared/Relics.h"
#include "sandbox/shared/WeaponCards.h"

#include <ranges>

using namespace std;

namespace Rivu {
namespace {
	vector<DailyValues::Counter> TasksFor(const Account &account)
	{
		vector<DailyValues::Counter> tasks{DailyValues::FISH, DailyValues::GOLDEN, DailyValues::BOSSES, DailyValues::LOCKS,
			DailyValues::FREEZES, DailyValues::TABLE_WINS, DailyValues::SHOTS, DailyValues::MINUTES, DailyValues::SPINS};
		if(VipStatus(account).CanGive())
			tasks.push_back(DailyValues::GIFTS);
		return tasks;
	}

	// The boxes by their levels, the great one last.
	constexpr auto BOX_LEVELS = views::iota(1, GameRules::LAST_TASK_BOX + 1);
	// The levels of the boxes that were opened on a day.
	const SavedValue<vector<int>> OPENED_TASK_BOXES{"openedTaskBoxes"};

	int PointsToday(const Account &account, double now)
	{
		int points = 0;
		for(DailyValues::Counter task : TasksFor(account)) {
			const Config::DailyQuest &row = Config::DailyQuests.At(task);
			if(double(DailyValues::CountOf(account, now, task)) >= row.quest_goal)
				points += row.quest_activevalue;
		}
		return points;
	}

	// Turns a sum of the tables, which is for a player's first days, into that for the current cannon. The great box comes last on a day,
	// so its smallest sum is worth more than any other box.
	int64_t GrownCoins(const Account &account, int coins, int level)
	{
		constexpr double MIN_SHOTS = 10;
		constexpr double COINS_PER_SHOT = 5000;
		constexpr double MIN_GREAT_SHOTS = 65;
		constexpr double COINS_PER_GREAT_SHOT = 7000;
		const bool isGreat = level == GameRules::LAST_TASK_BOX;
		const double shots = isGreat ? MIN_GREAT_SHOTS + coins / COINS_PER_GREAT_SHOT : MIN_SHOTS + coins / COINS_PER_SHOT;
		return Relics::WithRewardBonus(account, Economy::GiftOfShots(account, shots, coins));
	}

	// The coins of the small boxes by their levels, for the client to show in place of those in the tables.
	Json BoxCoins(const Account &account)
	{
		Json coins = Json::Object();
		for(int level = 1; level < GameRules::LAST_TASK_BOX; ++level) {
			if(const Config::DailyQuestReward &box = Config::DailyQuestRewards.At(level); box.reward1_type == CurrencyId::COINS)
				coins.Set(to_string(level), GrownCoins(account, box.reward1_number, level));
		}
		return coins;
	}

	// The coins in the great box, by the numbers of its prizes.
	Json DrawCoins(const Account &account)
	{
		Json coins = Json::Object();
		for(int number : Config::DailyQuestLuckys.rows.Keys()) {
			if(const Config::DailyQuestLucky &prize = Config::DailyQuestLuckys.At(number); prize.item_id == CurrencyId::COINS)
				coins.Set(to_string(number), GrownCoins(account, prize.number, GameRules::LAST_TASK_BOX));
		}
		return coins;
	}

	// Draws the number of a prize in the great box.
	int DrawGreatPrize()
	{
		const SharedList<int> numbers = Config::DailyQuestLuckys.rows.Keys();
		vector<int> weights;
		for(int number : numbers)
			weights.push_back(Config::DailyQuestLuckys.At(number).probability);
		return numbers.At(Random::PickIndex(weights));
	}

	bool IsBoxReady(const Account &account, double now, int level)
	{
		const Obj<Config::DailyQuestReward> box = Config::GetDailyQuestReward(level);
		const vector<int> opened = DailyValues::Read(account, now, OPENED_TASK_BOXES);
		return box && PointsToday(account, now) >= box->active_value && !ranges::count(opened, level);
	}

	struct Box {
		Account::Counts prizes;
		// The number of the prize at which the light of the great box stops. The other boxes have no light.
		optional<int> greatPrize{};
	};

	Box DrawContent(int level)
	{
		if(level == GameRules::LAST_TASK_BOX) {
			const int number = DrawGreatPrize();
			const Config::DailyQuestLucky &prize = Config::DailyQuestLuckys.At(number);
			return {.prizes = {{prize.item_id, prize.number}}, .greatPrize = number};
		}
		const Config::DailyQuestReward &row = Config::DailyQuestRewards.At(level);
		Box box;
		box.prizes[row.reward1_type] += row.reward1_number;
		box.prizes[row.reward2_type] += row.reward2_number;
		return box;
	}

	// Marks the box as opened, and returns what the player gets, which the caller has to book.
	Box OpenBox(Account &account, double now, int level)
	{
		vector<int> opened = DailyValues::Read(account, now, OPENED_TASK_BOXES);
		opened.push_back(level);
		DailyValues::Write(account, now, OPENED_TASK_BOXES, opened);
		Box box = DrawContent(level);
		if(auto coins = box.prizes.find(CurrencyId::COINS); coins != box.prizes.end())
			coins->second = GrownCoins(account, int(coins->second), level);
		if(auto laser = box.prizes.extract(ItemId::LASER1)) {
			laser.key() = WeaponCards::LaserForGift(account);
			box.prizes.insert(std::move(laser));
		}
		return box;
	}
}

// On a new day, the player gets by mail what was in boxes of the last day that could have been opened.
UNCLAIMED(DailyValues::LATEST_DAY, Sandbox &server)
{
	const optional<double> lastDayStart = DailyValues::LastActiveDayStart(server.account, server.Now());
	if(!lastDayStart)
		return;

	Account::Counts itemCounts;
	for(int level : BOX_LEVELS) {
		if(IsBoxReady(server.account, *lastDayStart, level)) {
			for(auto [item, count] : OpenBox(server.account, *lastDayStart, level).prizes)
				itemCounts[item] += count;
		}
	}
	Mailbox::WriteUnclaimed(server.account, server.Now(), "每日任务", itemCounts, "string_letter_daily");
}

// Boxes that can be opened.
RED_DOT("dailyTask", const Account &account, double now)
{
	return ranges::any_of(BOX_LEVELS, [&](int level) { return IsBoxReady(account, now, level); });
}

ANSWER("daily_quest_update")
{
	Json list = Json::Array();
	for(DailyValues::Counter task : TasksFor(account))
		list.Append({{"Id", to_string(task)}, {"v", DailyValues::CountOf(account, Now(), task)}});
	Reply({
		{"totalValue", PointsToday(account, Now())},
		{"list", list},
		{"gotReward", DailyValues::Read(account, Now(), OPENED_TASK_BOXES)},
		{"boxCoins", BoxCoins(account)},
		{"drawCoins", DrawCoins(account)},
		{"laser", WeaponCards::LaserForGift(account)},
	});
}

ANSWER("daily_quest_reward")
{
	int level = params.At("rewardLevel").As<int>();
	if(!IsBoxReady(account, Now(), level)) {
		return Reply({{"code", Sandbox::REFUSED}, {"gotReward", DailyValues::Read(account, Now(), OPENED_TASK_BOXES)},
			{"rwx", Json::Object()}});
	}

	const Box box = OpenBox(account, Now(), level);
	Json rewards = Json::Object();
	for(auto [item, count] : box.prizes) {
		account.Add(item, count);
		rewards.Set(item == CurrencyId::DIAMONDS ? "dmd" : Config::ServerName(item), count);
	}

	Reply({
		{"userId", USER_ID},
		{"rewardLevel", level},
		{"position_id", box.greatPrize.value_or(0)},
		{"gotReward", DailyValues::Read(account, Now(), OPENED_TASK_BOXES)},
		{"rwx", rewards},
	});
}
}

// The feast: daily tasks earn cookies, a shop sells things for them, and many earned cookies bring extra coins.
// Messages call it the theme.
#include "CookieFeast.h"

#include "ActivityList.h"
#include "sandbox/Answer.h"
#include "sandbox/calendar/DailyValues.h"
#include "sandbox/calendar/ServerDay.h"
#include "sandbox/calendar/Timetable.h"
#include "sandbox/shared/Economy.h"
#include "sandbox/shared/EventRuns.h"
#include "sandbox/shared/Mailbox.h"
#include "sandbox/shared/RedDots.h"
#include "sandbox/shared/SpareItems.h"
#include "sandbox/shared/SpinReport.h"
#include "sandbox/shared/WeaponCards.h"
#include "sandbox/shared/Wings.h"

using namespace std;

namespace Rivu {
namespace {
	struct Task {
		const char *id, *name, *icon;
		DailyValues::Counter counter;
		int target, cookies;
	};
	constexpr Task TASKS[] = {
		{.id = "1", .name = "string_feast_fish", .icon = "clownfish", .counter = DailyValues::FISH, .target = 10, .cookies = 2},
		{.id = "2", .name = "string_feast_shots", .icon = "target", .counter = DailyValues::SHOTS, .target = 100, .cookies = 2},
		{.id = "3", .name = "string_feast_spins", .icon = "slots", .counter = DailyValues::SPINS, .target = 10, .cookies = 2},
		{.id = "4", .name = "string_feast_wins", .icon = "victory", .counter = DailyValues::SPINS_WON, .target = 5, .cookies = 3},
	};
	// A box with wings: the player gets some that are new.
	constexpr const char *WING_BOX = ITEM_NAME<ItemId::WINGBOX_LIGHT>;

	struct FeastItem {
		const char *id;
		Account::Reward reward;
		// The price in cookies.
		int price;
		int dailyLimit = 1;

		int64_t Count(const Account &account) const
		{
			constexpr int SHOTS = 20;
			return reward.IsCoins() ? Economy::GiftOfShots(account, SHOTS, reward.count) : reward.count;
		}
	};

	// A cookie buys things worth some twenty shots.
	const FeastItem SHOP_ITEMS[] = {
		{.id = "1", .reward = {Account::COINS, 5000}, .price = 1},
		{.id = "3", .reward = {Account::TORPEDO_SHARK, 3}, .price = 2},
		{.id = "2", .reward = {Account::DIAMONDS, 10}, .price = 3, .dailyLimit = 3},
		{.id = "4", .reward = {Account::LASER1, 1}, .price = 6},
		{.id = "5", .reward = {WING_BOX, 1}, .price = 9},
		{.id = "6", .reward = {Account::LASER_BATTERY, 1}, .price = 15},
	};

	// Coins for cookies earned so far. A player who misses one day still reaches the last step.
	struct Step {
		const char *id;
		int cookies;
		int64_t coins;
	};
	constexpr Step STEPS[] = {
		{.id = "s1", .cookies = 2, .coins = 2000},
		{.id = "s2", .cookies = 9, .coins = 8000},
		{.id = "s3", .cookies = 18, .coins = 20'000},
		{.id = "s4", .cookies = 36, .coins = 40'000},
		{.id = "s5", .cookies = 54, .coins = 100'000},
	};

	struct Feast : FeastProgress {
		bool IsClaimed(const Step &step) const { return step.cookies <= rewardedCookies; }
		bool IsReady(const Step &step) const { return earnedCookies >= step.cookies && !IsClaimed(step); }

		int BoughtToday(const FeastItem &item) const
		{
			int32_t count = 0;
			ReadMember(boughtToday, KeyOf(item), count);
			return count;
		}

		void CountBought(const FeastItem &item)
		{
			const int count = BoughtToday(item) + 1;
			boughtToday.Set(KeyOf(item), count);
		}

	private:
		static Text KeyOf(const FeastItem &item) { return Text("prize") + item.id; }
	};

	// The player's progress. `boughtToday` is empty on a new day.
	Feast FeastOf(const Account &account, double now)
	{
		Feast feast{account.Read(CookieFeast::PROGRESS)};
		if(feast.day != ServerDay::DayNumber(now)) {
			feast.day = ServerDay::DayNumber(now);
			feast.boughtToday = Json::Object();
		}
		return feast;
	}

	int UsefulWingBox(const Account &account)
	{
		constexpr int BOXES[] = {ItemId::WINGBOX_LIGHT, ItemId::WINGBOX_DRAGON, ItemId::WINGBOX_PHOENIX};
		auto useful = ranges::find_if(BOXES, [&](int box) { return !Wings::OwnsPermanently(account, box); });
		return useful == end(BOXES) ? BOXES[0] : *useful;
	}

	// The laser is the one that fits the player's cannon.
	Text ItemNameOf(const Account &account, const FeastItem &item)
	{
		if(item.reward.itemName == Account::LASER1)
			return Account::Item(WeaponCards::LaserForGift(account));
		if(item.reward.itemName == WING_BOX)
			return Account::Item(UsefulWingBox(account));
		return item.reward.itemName;
	}

	int LeftToday(const Account &account, const Feast &feast, const FeastItem &item)
	{
		const bool isSpare = SpareItems::WouldBeSpare(account, ItemNameOf(account, item));
		return isSpare ? 0 : item.dailyLimit - feast.BoughtToday(item);
	}

	// Whether the task's cookies were claimed on that day.
	SavedValue<bool> SavedClaim(const Task &task) { return {Text("feast") + task.id}; }
	bool IsClaimed(const Account &account, double now, const Task &task) { return DailyValues::Read(account, now, SavedClaim(task)); }

	bool IsReady(const Account &account, double now, const Task &task)
	{
		return DailyValues::CountOf(account, now, task.counter) >= task.target && !IsClaimed(account, now, task);
	}

	// Marks all tasks that are ready as claimed, and returns their cookies, which the caller has to book.
	int ClaimTasks(Account &account, double now)
	{
		int cookies = 0;
		for(const Task &task : TASKS) {
			if(IsReady(account, now, task)) {
				DailyValues::Write(account, now, SavedClaim(task), true);
				cookies += task.cookies;
			}
		}
		return cookies;
	}

	template <class T, size_t N> const T *FindById(const T (&all)[N], const Text &id)
	{
		auto found = ranges::find_if(all, [&](const T &item) { return id == item.id; });
		return found == end(all) ? nullptr : found;
	}

	Json TaskList(const Account &account, double now)
	{
		Json list = Json::Array();
		for(const Task &task : TASKS) {
			list.Append({
				{"id", task.id},
				{"name", task.name},
				{"icon", task.icon},
				{"done", min<int64_t>(DailyValues::CountOf(account, now, task.counter), task.target)},
				{"target", task.target},
				{"cookies", task.cookies},
				{"taken", IsClaimed(account, now, task)},
			});
		}

		return list;
	}

	Json ItemList(const Account &account, const Feast &feast)
	{
		Json list = Json::Array();
		for(const FeastItem &item : SHOP_ITEMS) {
			list.Append({
				{"id", item.id},
				{"thing", ItemNameOf(account, item)},
				{"count", item.Count(account)},
				{"price", item.price},
				{"left", LeftToday(account, feast, item)},
			});
		}
		return list;
	}

	Json StepList(const Account &account, const Feast &feast)
	{
		Json list = Json::Array();
		for(const Step &step : STEPS) {
			list.Append({
				{"id", step.id},
				{"need", step.cookies},
				{"coins", Economy::ScaledGift(account, step.coins)},
				{"taken", feast.IsClaimed(step)},
			});
		}
		return list;
	}
}

Json CookieFeast::Page(const Account &account, double now, const Text &id, int64_t endTime)
{
	const Feast feast = FeastOf(account, now);
	Json info{{"endTime", endTime}, {"cookies", account.Count(Account::COOKIE)}, {"earned", feast.earnedCookies}};
	if(id == "theme_task")
		info.Set("list", TaskList(account, now));
	else if(id == "theme_exchange")
		info.Set("list", ItemList(account, feast));
	else
		info.Set("list", StepList(account, feast));
	return info;
}

// On a new day, the player gets the cookies for finished tasks of the last day by mail.
UNCLAIMED(DailyValues::LATEST_DAY, Sandbox &server)
{
	Account &account = server.account;
	const optional<double> lastDay = DailyValues::LastActiveDayStart(account, server.Now());
	if(!lastDay || !Timetable::IsOpen(account, *lastDay, "theme_task"))
		return;
	const int64_t cookies = ClaimTasks(account, *lastDay);
	if(!cookies)
		return;
	Feast feast = FeastOf(account, server.Now());
	feast.earnedCookies += cookies;
	account.Write(CookieFeast::PROGRESS, feast);
	Mailbox::WriteUnclaimed(account, server.Now(), "string_notice_feast", {{Account::COOKIE, cookies}}, "string_letter_feast");
}

NEXT_RUN("theme_task", Sandbox &server)
{
	const Feast feast{server.account.Read(CookieFeast::PROGRESS)};
	int64_t coins = 0;
	for(const Step &step : STEPS)
		coins += feast.IsReady(step) ? Economy::ScaledGift(server.account, step.coins) : 0;
	Mailbox::WriteUnclaimed(server.account, server.Now(), "string_notice_feast", {{Account::COINS, coins}}, "string_letter_feast_coins");
	server.account.Remove(CookieFeast::PROGRESS);
}

RED_DOT("theme_task", const Account &account, double now)
{
	return ranges::any_of(TASKS, [&](const Task &task) { return IsReady(account, now, task); });
}

RED_DOT("theme_exchange", const Account &account, double now)
{
	const Feast feast = FeastOf(account, now);
	const int64_t cookies = account.Count(Account::COOKIE);
	auto canBuy = [&](const FeastItem &item) { return cookies >= item.price && LeftToday(account, feast, item) > 0; };
	return ranges::any_of(SHOP_ITEMS, canBuy);
}

RED_DOT("theme_schedule", const Account &account, double)
{
	const Feast feast{account.Read(CookieFeast::PROGRESS)};
	return ranges::any_of(STEPS, [&](const Step &step) { return feast.IsReady(step); });
}

ON_SPIN(Sandbox &server, const SpinReport &spin)
{
	DailyValues::Count(server.account, server.Now(), DailyValues::SPINS_WON, spin.CountFor(SpinTask::WINS));
}

// Pays all finished tasks when the player takes the cookies of one, and all reached steps when the player takes the coins of one.
ANSWER("activity_fish_theme_get_task_reward")
{
	const Text id = params.At("theme_task_id").ToText();
	const Task *task = FindById(TASKS, id);
	const Step *step = FindById(STEPS, id);
	Feast feast = FeastOf(account, Now());

	Text itemName;
	int64_t count = 0;

	if(task && IsReady(account, Now(), *task)) {
		itemName = Account::COOKIE;
		count = ClaimTasks(account, Now());
		feast.earnedCookies += count;
	}
	else if(step && feast.IsReady(*step)) {
		itemName = Account::COINS;
		for(const Step &ready : STEPS)
			count += feast.IsReady(ready) ? Economy::ScaledGift(account, ready.coins) : 0;
		feast.rewardedCookies = feast.earnedCookies;
	}
	else
		return Refuse();

	account.Write(CookieFeast::PROGRESS, feast);
	account.Add(itemName, count);
	Reply({{"reward", {{itemName, count}}}});
	ActivityList::SendAgain(server);
}

ANSWER("activity_fish_theme_exchange_reward")
{
	const FeastItem *item = FindById(SHOP_ITEMS, params.At("theme_exchange_id").ToText());
	Feast feast = FeastOf(account, Now());
	if(!item || LeftToday(account, feast, *item) < 1 || !account.Charge(Account::COOKIE, item->price))
		return Refuse();

	feast.CountBought(*item);
	account.Write(CookieFeast::PROGRESS, feast);
	const Text itemName = ItemNameOf(account, *item);
	const int64_t count = item->Count(account);
	account.Add(itemName, count);

	Reply({{"reward", {{itemName, count}}}});
	ActivityList::SendAgain(server);
}
}

// Gifts for paying players: one a day for a week, and one for each sum of coupons.
#include "Answer.h"
#include "Cashier.h"
#include "EventRuns.h"
#include "Mailbox.h"
#include "ReadNote.h"
#include "RedDots.h"
#include "Relics.h"
#include "ServerDay.h"
#include "Timetable.h"
#include "Worth.h"

using namespace std;

namespace Rivu {
namespace {
	struct Day {
		const char *thing, *icon;
		int count;
	};
	constexpr Day WEEK[] = {{Account::COINS, "icon_gold4", 20'000}, {Account::FURY, "icon_fury1", 2},
		{Account::DIAMONDS, "icon_diamond4", 30}, {Account::COINS, "icon_gold4", 50'000}, {Account::LASER1, "icon_laser_1", 2},
		{Account::DIAMONDS, "icon_diamond4", 60}, {Account::COINS, "icon_gold4", 200'000}};

	// Coins grow with the player, and the basin adds to them.
	Json GiftOf(const Account &account, const Day &day)
	{
		constexpr int PART = 4;
		if(day.thing == Text(Account::LASER1))
			return Account::Rewards({{Account::Item(Worth::BoughtLaserCard(account)), day.count}});
		return Account::Rewards({{day.thing,
			day.thing == Text(Account::COINS)
				? Relics::WithRewardBonus(account, max<int64_t>(day.count, Worth::PurchaseCoins(account, day.count / PART)))
				: day.count}});
	}

	bool IsTakenToday(const Account &account, double now) { return ReadNote<int64_t>(account, "weekLast") == ServerDay::DayNumber(now); }

	bool IsGiftDue(const Account &account, double now)
	{
		return Timetable::IsOpen(account, now, "slots_sdg") && ReadNote<int64_t>(account, "purchases") &&
			ReadNote<int64_t>(account, "week") < int64_t(size(WEEK)) && !IsTakenToday(account, now);
	}

	// Coins, and another thing: the first tier has golden balls for the pinball.
	struct Tier {
		int target, coins, count;
		const char *thing = Account::DIAMONDS, *icon = "icon_diamond4";
	};
	constexpr Tier TIERS[] = {{60, 20'000, 5, "gangzhu", "icon_ballinko"}, {300, 100'000, 50}, {980, 400'000, 150}, {1980, 1'000'000, 300},
		{3280, 2'000'000, 600}};
	constexpr int COUPONS_PER_DOLLAR = 10, SHOWN_TIERS = 3;
	// The taken tiers, and the sum of purchases from before the event.
	constexpr const char *TAKEN = "sumTaken", *BEFORE = "sumBefore";

	int64_t ToppedUp(const Account &account) { return ReadNote<int64_t>(account, "vipPoints") * COUPONS_PER_DOLLAR; }
	int64_t Sum(const Account &account) { return ToppedUp(account) - ReadNote<int64_t>(account, BEFORE); }
	bool IsTaken(const Account &account, int tier) { return ReadNote<int64_t>(account, TAKEN) >> tier & 1; }
	int StateOf(const Account &account, int tier) { return IsTaken(account, tier) ? 2 : Sum(account) >= TIERS[tier].target; }

	using ItemCounts = map<Text, int64_t>;

	// Takes one tier, or for -1 all that are reached.
	ItemCounts ClaimTiers(Account &account, int wanted)
	{
		ItemCounts won;
		int64_t taken = ReadNote<int64_t>(account, TAKEN);
		for(int tier = 0; tier < int(size(TIERS)); ++tier)
			if((wanted < 0 || wanted == tier) && StateOf(account, tier) == 1) {
				won[Account::COINS] += Worth::PurchaseCoins(account, TIERS[tier].coins);
				won[TIERS[tier].thing] += TIERS[tier].count;
				taken |= 1 << tier;
			}
		account.notes.Set(TAKEN, taken);
		return won;
	}

	Json Earn(Account &account, const ItemCounts &won)
	{
		if(won.empty())
			return {{"code", 1}};
		Json rewards = Account::Rewards(won);
		account.AddRewards(rewards);
		return {{"rewards", rewards}};
	}
}

RED_DOT("slots_sdg") { return IsGiftDue(account, now); }
PREPARE("game_data") { server.account.notes.Set("weekDue", int(IsGiftDue(server.account, server.Now()))); }

ANSWER("slots_seven_days_gift_get_info")
{
	bool isOn = Feature<Cashier>().PurchaseCount();
	int64_t taken = ReadNote<int64_t>(account, "week");
	bool waits = IsTakenToday(account, Now());
	Json days = Json::Array();
	for(int day = 0; day < int(size(WEEK)); ++day)
		days.Append({{"index", day + 1}, {"desc", ""}, {"icon", WEEK[day].icon}, {"show_type", 1},
			{"state", day < taken ? 2 : int(isOn && day == taken && !waits)}, {"items", GiftOf(account, WEEK[day])}});
	Reply({{"info", {{"charge_flag", int(isOn)}, {"ttl", isOn && waits ? int(ServerDay::SecondsLeft(Now())) : 0}, {"rewards", days}}}});
}

ANSWER("slots_seven_days_gift_get_rewards")
{
	int64_t day = ReadNote<int64_t>(account, "week");
	if(!Feature<Cashier>().PurchaseCount() || IsTakenToday(account, Now()) || day >= int64_t(size(WEEK)))
		return Reply({{"code", 1}});
	account.notes.Set("week", day + 1);
	account.notes.Set("weekLast", ServerDay::DayNumber(Now()));
	Json rewards = GiftOf(account, WEEK[day]);
	account.AddRewards(rewards);
	for(const Json &reward : rewards.Items())
		Worth::MarkBoughtCards(account, {{reward.At("name").ToText(), reward.At("count")}});
	Reply({{"rewards", rewards}});
}

RED_DOT("accumulate_charge")
{
	int due = 0;
	for(int tier = 0; tier < int(size(TIERS)); ++tier)
		due += StateOf(account, tier) == 1;
	return due;
}

// Only purchases during the event count.
NEXT_RUN("accumulate_charge")
{
	Account &account = server.account;
	if(account.notes.Has(TAKEN))
		Mailbox::WriteUncollected(account, server.Now(), "string_activity_accumulate_charge", ClaimTiers(account, -1),
			"string_letter_top_up");
	account.notes.Set(BEFORE, ToppedUp(account));
	if(Timetable::IsOpen(account, server.Now(), "accumulate_charge"))
		account.notes.Set(TAKEN, 0);
	else
		account.notes.Remove(TAKEN);
}

ANSWER("s_accumulate_charge_get_info")
{
	Timetable::Run run = Timetable::CurrentRun(account, Now(), "accumulate_charge").value_or(Timetable::Run());
	Json tiers = Json::Array();
	for(int tier = 0; tier < int(size(TIERS)); ++tier)
		tiers.Append({{"id", tier}, {"target", TIERS[tier].target}, {"state", StateOf(account, tier)},
			{"items",
				Json::Array({{{"count", Worth::PurchaseCoins(account, TIERS[tier].coins)}, {"name", Account::COINS},
								 {"icon", "icon_gold4"}},
					{{"count", TIERS[tier].count}, {"name", TIERS[tier].thing}, {"icon", TIERS[tier].icon}}})}});
	Reply({{"info",
		{{"start_time", run.begins}, {"end_time", run.ends - 1}, {"now_time", int64_t(Now())}, {"limit_id", SHOWN_TIERS},
			{"charge_sum", Sum(account)}, {"rewards", tiers}}}});
}

ANSWER("s_accumulate_charge_get_rewards_by_id") { Reply(Earn(account, ClaimTiers(account, params.At("reward_id").As<int>()))); }
ANSWER("s_accumulate_charge_get_rewards_by_all") { Reply(Earn(account, ClaimTiers(account, -1))); }
}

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
	constexpr Day WEEK[] = {{Books::COINS, "icon_gold4", 20'000}, {Books::FURY, "icon_fury1", 2}, {Books::DIAMONDS, "icon_diamond4", 30},
		{Books::COINS, "icon_gold4", 50'000}, {Books::LASER1, "icon_laser_1", 2}, {Books::DIAMONDS, "icon_diamond4", 60},
		{Books::COINS, "icon_gold4", 200'000}};
	// Coins grow with the player, and the basin adds to them.
	Json GiftOf(const Books &books, const Day &day)
	{
		constexpr int PART = 4;
		if(day.thing == Text(Books::LASER1))
			return Books::Rewards({{Books::Item(Worth::BoughtLaser(books)), day.count}});
		return Books::Rewards({{day.thing,
			day.thing == Text(Books::COINS) ? Relics::Reward(books, max<int64_t>(day.count, Worth::Bought(books, day.count / PART)))
											: day.count}});
	}
	bool IsTakenToday(const Books &books, double now) { return ReadNote<int64_t>(books, "weekLast") == ServerDay::Number(now); }

	bool IsGiftDue(const Books &books, double now)
	{
		return Timetable::IsOpen(books, now, "slots_sdg") && ReadNote<int64_t>(books, "purchases") &&
			ReadNote<int64_t>(books, "week") < int64_t(size(WEEK)) && !IsTakenToday(books, now);
	}

	// Coins, and another thing: the first tier has golden balls for the pinball.
	struct Tier {
		int target, coins, count;
		const char *thing = Books::DIAMONDS, *icon = "icon_diamond4";
	};
	constexpr Tier TIERS[] = {{60, 20'000, 5, "gangzhu", "icon_ballinko"}, {300, 100'000, 50}, {980, 400'000, 150}, {1980, 1'000'000, 300},
		{3280, 2'000'000, 600}};
	constexpr int COUPONS_PER_DOLLAR = 10, SHOWN_TIERS = 3;
	// The taken tiers, and the sum of purchases from before the event.
	constexpr const char *TAKEN = "sumTaken", *BEFORE = "sumBefore";

	int64_t ToppedUp(const Books &books) { return ReadNote<int64_t>(books, "vipPoints") * COUPONS_PER_DOLLAR; }
	int64_t Sum(const Books &books) { return ToppedUp(books) - ReadNote<int64_t>(books, BEFORE); }
	bool IsTaken(const Books &books, int tier) { return ReadNote<int64_t>(books, TAKEN) >> tier & 1; }
	int StateOf(const Books &books, int tier) { return IsTaken(books, tier) ? 2 : Sum(books) >= TIERS[tier].target; }

	using Things = map<Text, int64_t>;
	// Takes one tier, or for -1 all that are reached.
	Things Take(Books &books, int wanted)
	{
		Things won;
		int64_t taken = ReadNote<int64_t>(books, TAKEN);
		for(int tier = 0; tier < int(size(TIERS)); ++tier)
			if((wanted < 0 || wanted == tier) && StateOf(books, tier) == 1) {
				won[Books::COINS] += Worth::Bought(books, TIERS[tier].coins);
				won[TIERS[tier].thing] += TIERS[tier].count;
				taken |= 1 << tier;
			}
		books.notes.Set(TAKEN, taken);
		return won;
	}
	Json Earn(Books &books, const Things &won)
	{
		if(won.empty())
			return {{"code", 1}};
		Json rewards = Books::Rewards(won);
		books.Earn(rewards);
		return {{"rewards", rewards}};
	}
}

RED_DOT("slots_sdg") { return IsGiftDue(books, now); }
PREPARE("game_data") { server.books.notes.Set("weekDue", int(IsGiftDue(server.books, server.Now()))); }

ANSWER("slots_seven_days_gift_get_info")
{
	bool isOn = At<Cashier>().Purchases();
	int64_t taken = ReadNote<int64_t>(books, "week");
	bool waits = IsTakenToday(books, Now());
	Json days = Json::Array();
	for(int day = 0; day < int(size(WEEK)); ++day)
		days.Append({{"index", day + 1}, {"desc", ""}, {"icon", WEEK[day].icon}, {"show_type", 1},
			{"state", day < taken ? 2 : int(isOn && day == taken && !waits)}, {"items", GiftOf(books, WEEK[day])}});
	Reply({{"info", {{"charge_flag", int(isOn)}, {"ttl", isOn && waits ? int(ServerDay::SecondsLeft(Now())) : 0}, {"rewards", days}}}});
}

ANSWER("slots_seven_days_gift_get_rewards")
{
	int64_t day = ReadNote<int64_t>(books, "week");
	if(!At<Cashier>().Purchases() || IsTakenToday(books, Now()) || day >= int64_t(size(WEEK)))
		return Reply({{"code", 1}});
	books.notes.Set("week", day + 1);
	books.notes.Set("weekLast", ServerDay::Number(Now()));
	Json rewards = GiftOf(books, WEEK[day]);
	books.Earn(rewards);
	for(const Json &reward : rewards.Items())
		Worth::KeepBought(books, {{reward.At("name").ToText(), reward.At("count")}});
	Reply({{"rewards", rewards}});
}

RED_DOT("accumulate_charge")
{
	int due = 0;
	for(int tier = 0; tier < int(size(TIERS)); ++tier)
		due += StateOf(books, tier) == 1;
	return due;
}

// Only purchases during the event count.
NEXT_RUN("accumulate_charge")
{
	Books &books = server.books;
	if(books.notes.Has(TAKEN))
		Mailbox::WriteLeft(books, server.Now(), "string_activity_accumulate_charge", Take(books, -1), "string_letter_top_up");
	books.notes.Set(BEFORE, ToppedUp(books));
	if(Timetable::IsOpen(books, server.Now(), "accumulate_charge"))
		books.notes.Set(TAKEN, 0);
	else
		books.notes.Remove(TAKEN);
}

ANSWER("s_accumulate_charge_get_info")
{
	Timetable::Run run = Timetable::Now(books, Now(), "accumulate_charge").value_or(Timetable::Run());
	Json tiers = Json::Array();
	for(int tier = 0; tier < int(size(TIERS)); ++tier)
		tiers.Append({{"id", tier}, {"target", TIERS[tier].target}, {"state", StateOf(books, tier)},
			{"items",
				Json::Array({{{"count", Worth::Bought(books, TIERS[tier].coins)}, {"name", Books::COINS}, {"icon", "icon_gold4"}},
					{{"count", TIERS[tier].count}, {"name", TIERS[tier].thing}, {"icon", TIERS[tier].icon}}})}});
	Reply({{"info",
		{{"start_time", run.begins}, {"end_time", run.ends - 1}, {"now_time", int64_t(Now())}, {"limit_id", SHOWN_TIERS},
			{"charge_sum", Sum(books)}, {"rewards", tiers}}}});
}

ANSWER("s_accumulate_charge_get_rewards_by_id") { Reply(Earn(books, Take(books, params.At("reward_id").As<int>()))); }
ANSWER("s_accumulate_charge_get_rewards_by_all") { Reply(Earn(books, Take(books, -1))); }
}

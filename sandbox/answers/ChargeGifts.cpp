// Gifts for paying players: one a day for a week, and one for each sum of coupons.
#include "Answer.h"
#include "Cashier.h"
#include "EventRuns.h"
#include "Mailbox.h"
#include "RedDots.h"
#include "Relics.h"
#include "ServerDay.h"
#include "Timetable.h"
#include "Worth.h"

#include <ranges>

using namespace std;

namespace Rivu {
namespace {
	// The states of a gift or a tier, by the numbers that clients know.
	enum State { CLOSED, READY, TAKEN };

	struct DayGift {
		Account::Reward reward;
		const char *icon;
	};
	const DayGift WEEK_GIFTS[] = {
		{{Account::COINS, 20'000}, "icon_gold4"},
		{{Account::FURY, 2}, "icon_fury1"},
		{{Account::DIAMONDS, 30}, "icon_diamond4"},
		{{Account::COINS, 50'000}, "icon_gold4"},
		{{Account::LASER1, 2}, "icon_laser_1"},
		{{Account::DIAMONDS, 60}, "icon_diamond4"},
		{{Account::COINS, 200'000}, "icon_gold4"},
	};
	// How many gifts of the week were taken.
	const Note<int> DAYS_TAKEN{"week"};
	const Note<int64_t> LAST_TAKEN_DAY{"weekLast"};
	// For the hall: whether a gift is due.
	const Note<bool> GIFT_DUE{"weekDue"};

	Json RewardsOf(const Account &account, const Account::Reward &gift)
	{
		// A gift has a quarter of the coins of a purchase.
		constexpr int PURCHASE_PART = 4;
		if(gift.itemName == Account::LASER1)
			return Account::Rewards({{Account::Item(Worth::LaserCardForSale(account)), gift.count}});
		if(!gift.IsCoins())
			return Account::Rewards({{gift.itemName, gift.count}});
		// Coins grow with the player, and a relic adds to them.
		const int64_t coins = max<int64_t>(gift.count, Worth::PurchaseCoins(account, gift.count / PURCHASE_PART));
		return Account::Rewards({{Account::COINS, Relics::WithRewardBonus(account, coins)}});
	}

	bool HasDaysLeft(const Account &account) { return account.Read(DAYS_TAKEN) < int(size(WEEK_GIFTS)); }

	bool IsGiftDue(const Account &account, double now)
	{
		const bool isRunning = account.Read(Notes::PURCHASES) && HasDaysLeft(account);
		return isRunning && Timetable::IsOpen(account, now, "slots_sdg") && !ServerDay::WasDoneToday(account, now, LAST_TAKEN_DAY);
	}

	// Coins, and another thing: the first tier has golden balls for the pinball.
	struct Tier {
		// The coupons that the player has to buy.
		int target;
		int coins;
		Account::Reward other;
		const char *icon = "icon_diamond4";
	};
	const Tier TIERS[] = {
		{.target = 60, .coins = 20'000, .other = {"gangzhu", 5}, .icon = "icon_ballinko"},
		{.target = 300, .coins = 100'000, .other = {Account::DIAMONDS, 50}},
		{.target = 980, .coins = 400'000, .other = {Account::DIAMONDS, 150}},
		{.target = 1980, .coins = 1'000'000, .other = {Account::DIAMONDS, 300}},
		{.target = 3280, .coins = 2'000'000, .other = {Account::DIAMONDS, 600}},
	};
	constexpr int SHOWN_TIERS = 3;
	// Which tiers' gifts were taken, with a bit for each.
	const Note<int64_t> TAKEN_TIERS{"sumTaken"};
	// Coupons that were bought before the event.
	const Note<int64_t> COUPONS_BEFORE{"sumBefore"};

	int64_t CouponsOfEvent(const Account &account) { return Cashier::BoughtCoupons(account) - account.Read(COUPONS_BEFORE); }

	State StateOf(const Account &account, int tierId)
	{
		if(account.Read(TAKEN_TIERS) >> tierId & 1)
			return TAKEN;
		return CouponsOfEvent(account) >= TIERS[tierId].target ? READY : CLOSED;
	}

	using ItemCounts = map<Text, int64_t>;

	// Takes the wanted tier; without one, all tiers that the player has reached.
	ItemCounts ClaimTiers(Account &account, optional<int> wantedTierId = {})
	{
		ItemCounts prizes;
		int64_t taken = account.Read(TAKEN_TIERS);
		for(int tierId = 0; tierId < int(size(TIERS)); ++tierId) {
			if(wantedTierId.value_or(tierId) == tierId && StateOf(account, tierId) == READY) {
				const Tier &tier = TIERS[tierId];
				prizes[Account::COINS] += Worth::PurchaseCoins(account, tier.coins);
				prizes[tier.other.itemName] += tier.other.count;
				taken |= 1 << tierId;
			}
		}

		account.Write(TAKEN_TIERS, taken);
		return prizes;
	}

	// Pays the prizes, and returns the answer.
	Json PayRewards(Account &account, const ItemCounts &prizes)
	{
		if(prizes.empty())
			return {{"code", Sandbox::REFUSED}};
		Json rewards = Account::Rewards(prizes);
		account.AddRewards(rewards);
		return {{"rewards", rewards}};
	}
}

RED_DOT("slots_sdg") { return IsGiftDue(account, now); }
PREPARE("game_data") { server.account.Write(GIFT_DUE, IsGiftDue(server.account, server.Now())); }

ANSWER("slots_seven_days_gift_get_info")
{
	const bool isOpen = Feature<Cashier>().PurchaseCount();
	const bool isTakenToday = ServerDay::WasDoneToday(account, Now(), LAST_TAKEN_DAY);
	const int taken = account.Read(DAYS_TAKEN);

	auto stateOf = [&](int day) {
		if(day < taken)
			return TAKEN;
		return isOpen && day == taken && !isTakenToday ? READY : CLOSED;
	};

	Json days = Json::Array();
	for(int day = 0; day < int(size(WEEK_GIFTS)); ++day) {
		days.Append({
			{"index", day + 1},
			{"desc", ""},
			{"icon", WEEK_GIFTS[day].icon},
			{"show_type", 1},
			{"state", stateOf(day)},
			{"items", RewardsOf(account, WEEK_GIFTS[day].reward)},
		});
	}

	const int64_t wait = isOpen && isTakenToday ? ServerDay::SecondsLeft(Now()) : 0;
	Reply({{"info", {{"charge_flag", int(isOpen)}, {"ttl", wait}, {"rewards", days}}}});
}

ANSWER("slots_seven_days_gift_get_rewards")
{
	const bool isTakenToday = ServerDay::WasDoneToday(account, Now(), LAST_TAKEN_DAY);
	if(isTakenToday || !Feature<Cashier>().PurchaseCount() || !HasDaysLeft(account))
		return Refuse();

	Json rewards = RewardsOf(account, WEEK_GIFTS[account.Read(DAYS_TAKEN)].reward);
	account.Increase(DAYS_TAKEN);
	ServerDay::MarkDone(account, Now(), LAST_TAKEN_DAY);
	account.AddRewards(rewards);
	for(const Json &reward : rewards.Items())
		Worth::MarkBoughtCards(account, {{reward.At("name").ToText(), reward.At("count")}});
	Reply({{"rewards", rewards}});
}

RED_DOT("accumulate_charge")
{
	return ranges::any_of(views::iota(0, int(size(TIERS))), [&](int tierId) { return StateOf(account, tierId) == READY; });
}

// Only purchases during the event count.
NEXT_RUN("accumulate_charge")
{
	Account &account = server.account;
	if(account.Has(TAKEN_TIERS)) {
		Mailbox::WriteUncollected(account, server.Now(), "string_activity_accumulate_charge", ClaimTiers(account), "string_letter_top_up");
	}
	account.Write(COUPONS_BEFORE, Cashier::BoughtCoupons(account));
	if(Timetable::IsOpen(account, server.Now(), "accumulate_charge"))
		account.Write(TAKEN_TIERS, 0);
	else
		account.Remove(TAKEN_TIERS);
}

ANSWER("s_accumulate_charge_get_info")
{
	Timetable::Run run = Timetable::CurrentRun(account, Now(), "accumulate_charge").value_or(Timetable::Run());

	Json tiers = Json::Array();
	for(int tierId = 0; tierId < int(size(TIERS)); ++tierId) {
		const Tier &tier = TIERS[tierId];
		const Json coins{{"count", Worth::PurchaseCoins(account, tier.coins)}, {"name", Account::COINS}, {"icon", "icon_gold4"}};
		const Json other{{"count", tier.other.count}, {"name", tier.other.itemName}, {"icon", tier.icon}};
		tiers.Append({
			{"id", tierId},
			{"target", tier.target},
			{"state", StateOf(account, tierId)},
			{"items", Json::Array({coins, other})},
		});
	}

	Reply({{"info",
		{
			{"start_time", run.startTime},
			{"end_time", run.endTime - 1},
			{"now_time", int64_t(Now())},
			{"limit_id", SHOWN_TIERS},
			{"charge_sum", CouponsOfEvent(account)},
			{"rewards", tiers},
		}}});
}

ANSWER("s_accumulate_charge_get_rewards_by_id") { Reply(PayRewards(account, ClaimTiers(account, params.At("reward_id").As<int>()))); }
ANSWER("s_accumulate_charge_get_rewards_by_all") { Reply(PayRewards(account, ClaimTiers(account))); }
}

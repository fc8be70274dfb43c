// An event for buyers of coupons: the more they buy during it, the more tiers bring their rewards.
#include "client/core/RewardState.h"
#include "sandbox/calendar/Timetable.h"
#include "sandbox/shared/Cashier.h"
#include "sandbox/shared/Economy.h"
#include "sandbox/shared/EventRuns.h"
#include "sandbox/shared/Mailbox.h"
#include "sandbox/shared/RedDots.h"

#include <bitset>
#include <ranges>

using namespace std;

namespace Rivu {
namespace {
	using enum RewardState;

	// Coins, and another thing: the first tier has golden balls for the pinball.
	struct Tier {
		// The coupons that the player has to buy.
		int target;
		int coins;
		Account::Reward other;
		const char *icon = "icon_diamond4";
	};
	const Tier TIERS[] = {
		{.target = 60, .coins = 20'000, .other = {ItemId::GANGZHU, 5}, .icon = "icon_ballinko"},
		{.target = 300, .coins = 100'000, .other = {CurrencyId::DIAMONDS, 50}},
		{.target = 980, .coins = 400'000, .other = {CurrencyId::DIAMONDS, 150}},
		{.target = 1980, .coins = 1'000'000, .other = {CurrencyId::DIAMONDS, 300}},
		{.target = 3280, .coins = 2'000'000, .other = {CurrencyId::DIAMONDS, 600}},
	};
	constexpr int SHOWN_TIERS = 3;
	using TierSet = bitset<size(TIERS)>;
	// The tiers whose rewards were claimed in this run of the event, as a TierSet. It is removed between two runs.
	const SavedValue<int64_t> CLAIMED_TOP_UP_TIERS{"claimedTopUpTiers"};
	// The coupons that were bought before this run, or before the pause behind the last one.
	const SavedValue<int64_t> COUPONS_BEFORE_TOP_UP_EVENT{"couponsBeforeTopUpEvent"};

	int64_t CouponsOfEvent(const Account &account) { return Cashier::BoughtCoupons(account) - account.Read(COUPONS_BEFORE_TOP_UP_EVENT); }

	RewardState StateOf(const Account &account, int tierId)
	{
		if(TierSet(account.Read(CLAIMED_TOP_UP_TIERS)).test(tierId))
			return CLAIMED;
		return CouponsOfEvent(account) >= TIERS[tierId].target ? READY : CLOSED;
	}

	// Marks the wanted tier as claimed; without one, all tiers that the player has reached. The caller has to book what it returns.
	Account::Counts ClaimTiers(Account &account, optional<int> wantedTierId = {})
	{
		Account::Counts itemCounts;
		TierSet claimed = account.Read(CLAIMED_TOP_UP_TIERS);
		for(int tierId = 0; tierId < int(size(TIERS)); ++tierId) {
			if(wantedTierId.value_or(tierId) == tierId && StateOf(account, tierId) == READY) {
				const Tier &tier = TIERS[tierId];
				itemCounts[CurrencyId::COINS] += Economy::PurchaseCoins(account, tier.coins);
				itemCounts[tier.other.itemId] += tier.other.count;
				claimed.set(tierId);
			}
		}

		account.Write(CLAIMED_TOP_UP_TIERS, int64_t(claimed.to_ulong()));
		return itemCounts;
	}

	// Pays the wanted tier, or all, and returns the answer.
	Json PayTiers(Account &account, double now, optional<int> wantedTierId = {})
	{
		const Account::Counts itemCounts = Timetable::IsOpen(account, now, "accumulate_charge")
			? ClaimTiers(account, wantedTierId)
			: Account::Counts();
		if(itemCounts.empty())
			return {{"code", Sandbox::REFUSED}};
		const Json rewards = Account::Rewards(itemCounts);
		account.AddRewards(rewards);
		return {{"rewards", rewards}};
	}
}

RED_DOT("accumulate_charge", const Account &account, double)
{
	return ranges::any_of(views::iota(0, int(size(TIERS))), [&](int tierId) { return StateOf(account, tierId) == READY; });
}

// Only purchases during the event count.
NEXT_RUN("accumulate_charge", Sandbox &server)
{
	Account &account = server.account;
	const bool wasRunning = account.Has(CLAIMED_TOP_UP_TIERS);
	if(wasRunning)
		Mailbox::WriteUnclaimed(account, server.Now(), "string_activity_accumulate_charge", ClaimTiers(account), "string_letter_top_up");
	account.Write(COUPONS_BEFORE_TOP_UP_EVENT, Cashier::BoughtCoupons(account));
	if(Timetable::IsOpen(account, server.Now(), "accumulate_charge"))
		account.Write(CLAIMED_TOP_UP_TIERS, 0);
	else
		account.Remove(CLAIMED_TOP_UP_TIERS);
}

ANSWER("s_accumulate_charge_get_info")
{
	Timetable::Run run = Timetable::CurrentRun(account, Now(), "accumulate_charge").value_or(Timetable::Run());

	Json tiers = Json::Array();
	for(int tierId = 0; tierId < int(size(TIERS)); ++tierId) {
		const Tier &tier = TIERS[tierId];
		const Json coins{
			{"count", Economy::PurchaseCoins(account, tier.coins)}, {"name", Account::NameOf(CurrencyId::COINS)}, {"icon", "icon_gold4"}};
		const Json other{{"count", tier.other.count}, {"name", Account::NameOf(tier.other.itemId)}, {"icon", tier.icon}};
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
			{"now_time", NowSeconds()},
			{"limit_id", SHOWN_TIERS},
			{"charge_sum", CouponsOfEvent(account)},
			{"rewards", tiers},
		}}});
}

ANSWER("s_accumulate_charge_get_rewards_by_id") { Reply(PayTiers(account, Now(), params.At("reward_id").As<int>())); }
ANSWER("s_accumulate_charge_get_rewards_by_all") { Reply(PayTiers(account, Now())); }
}

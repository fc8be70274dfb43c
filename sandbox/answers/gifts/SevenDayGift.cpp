// Seven gifts for a player who has bought something, one a day.
#include "client/core/RewardState.h"
#include "sandbox/DataFiller.h"
#include "sandbox/calendar/ServerDay.h"
#include "sandbox/calendar/Timetable.h"
#include "sandbox/shared/Economy.h"
#include "sandbox/shared/RedDots.h"
#include "sandbox/shared/Relics.h"
#include "sandbox/shared/WeaponCards.h"

using namespace std;

namespace Rivu {
namespace {
	struct DayGift {
		Account::Reward reward;
		const char *icon;
	};
	const DayGift GIFTS[] = {
		{{Account::COINS, 20'000}, "icon_gold4"},
		{{Account::FURY, 2}, "icon_fury1"},
		{{Account::DIAMONDS, 30}, "icon_diamond4"},
		{{Account::COINS, 50'000}, "icon_gold4"},
		{{Account::LASER1, 2}, "icon_laser_1"},
		{{Account::DIAMONDS, 60}, "icon_diamond4"},
		{{Account::COINS, 200'000}, "icon_gold4"},
	};
	constexpr int DAYS = int(size(GIFTS));

	// How many gifts were claimed.
	const SavedValue<int> CLAIMED_SEVEN_DAY_GIFTS{"claimedSevenDayGifts"};
	const SavedValue<int64_t> LAST_SEVEN_DAY_GIFT_DAY{"lastSevenDayGiftDay"};

	Json RewardsOf(const Account &account, const Account::Reward &gift)
	{
		// A gift has a quarter of the coins of a purchase.
		constexpr int PURCHASE_PART = 4;
		if(gift.itemName == Account::LASER1)
			return Account::Rewards({{Account::Item(WeaponCards::LaserForSale(account)), gift.count}});
		if(!gift.IsCoins())
			return Account::Rewards({{gift.itemName, gift.count}});
		// Coins grow with the player, and a relic adds to them.
		const int64_t coins = max<int64_t>(gift.count, Economy::PurchaseCoins(account, gift.count / PURCHASE_PART));
		return Account::Rewards({{Account::COINS, Relics::WithRewardBonus(account, coins)}});
	}

	bool HasBought(const Account &account) { return account.Read(Saved::PURCHASES) > 0; }

	bool IsGiftDue(const Account &account, double now)
	{
		const bool isOpen = Timetable::IsOpen(account, now, "slots_sdg") && HasBought(account);
		return isOpen && account.Read(CLAIMED_SEVEN_DAY_GIFTS) < DAYS && !ServerDay::WasDoneToday(account, now, LAST_SEVEN_DAY_GIFT_DAY);
	}
}

RED_DOT("slots_sdg", const Account &account, double now) { return IsGiftDue(account, now); }
// For the slots hall.
DATA_VALUE("weekDue", const Account &account, double now) { return IsGiftDue(account, now); }

ANSWER("slots_seven_days_gift_get_info")
{
	using enum RewardState;
	const int claimed = account.Read(CLAIMED_SEVEN_DAY_GIFTS);
	const bool isDue = IsGiftDue(account, Now());
	auto stateOf = [&](int day) {
		if(day < claimed)
			return CLAIMED;
		return isDue && day == claimed ? READY : CLOSED;
	};

	Json days = Json::Array();
	for(int day = 0; day < DAYS; ++day) {
		days.Append({
			{"index", day + 1},
			{"desc", ""},
			{"icon", GIFTS[day].icon},
			{"show_type", 1},
			{"state", stateOf(day)},
			{"items", RewardsOf(account, GIFTS[day].reward)},
		});
	}

	const bool waits = HasBought(account) && ServerDay::WasDoneToday(account, Now(), LAST_SEVEN_DAY_GIFT_DAY);
	Reply({{"info", {{"charge_flag", int(HasBought(account))}, {"ttl", waits ? ServerDay::SecondsLeft(Now()) : 0}, {"rewards", days}}}});
}

ANSWER("slots_seven_days_gift_get_rewards")
{
	if(!IsGiftDue(account, Now()))
		return Refuse();

	const Json rewards = RewardsOf(account, GIFTS[account.Read(CLAIMED_SEVEN_DAY_GIFTS)].reward);
	account.Increase(CLAIMED_SEVEN_DAY_GIFTS);
	ServerDay::MarkDone(account, Now(), LAST_SEVEN_DAY_GIFT_DAY);
	account.AddRewards(rewards);
	for(const Json &reward : rewards.Items())
		WeaponCards::MarkBought(account, {{reward.At("name").ToText(), reward.At("count")}});
	Reply({{"rewards", rewards}});
}
}

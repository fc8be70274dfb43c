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
	// A gift as the table holds it, before RewardOf fits it to the player. The icon stays the same
	// whatever RewardOf makes of the reward.
	struct DayGift {
		Account::Reward reward;
		const char *icon;
	};
	// The order is the order of days: the count of claimed gifts is the index of the next one, so
	// moving an entry changes what players in the middle of the row get next.
	const DayGift GIFTS[] = {
		{{CurrencyId::COINS, 20'000}, "icon_gold4"},
		{{ItemId::FURY, 2}, "icon_fury1"},
		{{CurrencyId::DIAMONDS, 30}, "icon_diamond4"},
		{{CurrencyId::COINS, 50'000}, "icon_gold4"},
		{{ItemId::LASER1, 2}, "icon_laser_1"},
		{{CurrencyId::DIAMONDS, 60}, "icon_diamond4"},
		{{CurrencyId::COINS, 200'000}, "icon_gold4"},
	};
	constexpr int DAYS = int(size(GIFTS));

	// How many gifts were claimed.
	const SavedValue<int> CLAIMED_SEVEN_DAY_GIFTS{"claimedSevenDayGifts"};
	const SavedValue<int64_t> LAST_SEVEN_DAY_GIFT_DAY{"lastSevenDayGiftDay"};

	Account::Reward RewardOf(const Account &account, const Account::Reward &gift)
	{
		// A gift has a quarter of the coins of a purchase.
		constexpr int PURCHASE_PART = 4;
		// The LASER1 entry only marks the place of a laser; LaserForSale picks the item that is
		// given. This has to come before the next check, which would return the entry unchanged.
		if(gift.itemId == ItemId::LASER1)
			return {WeaponCards::LaserForSale(account), gift.count};
		if(!gift.IsCoins())
			return gift;
		// Coins grow with the player, and a relic adds to them.
		const int64_t coins = max<int64_t>(gift.count, Economy::PurchaseCoins(account, gift.count / PURCHASE_PART));
		// The table's sum is the least a player gets before the relic bonus. For 20'000,
		// PurchaseCoins is asked about 5'000, and the larger of its result and 20'000 goes on to
		// the bonus.
		return {CurrencyId::COINS, Relics::WithRewardBonus(account, coins)};
	}

	bool HasBought(const Account &account) { return account.Read(Saved::PURCHASES) > 0; }

	bool IsGiftDue(const Account &account, double now)
	{
		const bool isOpen = Timetable::IsOpen(account, now, "slots_sdg") && HasBought(account);
		// The count check also keeps the index into GIFTS valid when a gift is claimed: after
		// seven claims, 7 < 7 fails.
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
	// With two gifts claimed and one due, days 0 and 1 are CLAIMED, day 2 is READY and the rest
	// are CLOSED. Once day 2 is claimed, day 3 stays CLOSED until a gift is due again.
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
			{"items", Account::Rewards({RewardOf(account, GIFTS[day].reward)})},
		});
	}

	const bool waits = HasBought(account) && ServerDay::WasDoneToday(account, Now(), LAST_SEVEN_DAY_GIFT_DAY);
	Reply({{"info", {{"charge_flag", int(HasBought(account))}, {"ttl", waits ? ServerDay::SecondsLeft(Now()) : 0}, {"rewards", days}}}});
}

ANSWER("slots_seven_days_gift_get_rewards")
{
	if(!IsGiftDue(account, Now()))
		return Refuse();

	// The reward is worked out before the count goes up, because the count is the index. On the
	// last day it is 6; raised first, it would point past the end of GIFTS.
	const Account::Reward reward = RewardOf(account, GIFTS[account.Read(CLAIMED_SEVEN_DAY_GIFTS)].reward);
	account.Increase(CLAIMED_SEVEN_DAY_GIFTS);
	ServerDay::MarkDone(account, Now(), LAST_SEVEN_DAY_GIFT_DAY);
	account.Add(reward.itemId, reward.count);
	WeaponCards::MarkBought(account, {{reward.itemId, reward.count}});
	Reply({{"rewards", Account::Rewards({reward})}});
}
}

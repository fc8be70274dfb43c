// The daily gift for players who allow notifications.
#include "engine/core/Random.h"
#include "sandbox/DataFiller.h"
#include "sandbox/calendar/ServerDay.h"
#include "sandbox/shared/Economy.h"
#include "sandbox/shared/RedDots.h"
#include "sandbox/shared/Relics.h"

namespace Rivu {
namespace {
	constexpr int MIN_DIAMONDS = 5, MAX_DIAMONDS = 12;
	// The worth of the coins, in shots.
	constexpr double MIN_SHOTS = 10, MAX_SHOTS = 20;
	// Both ends depend on the account, so the range can shift between the info answer and the
	// claim.
	int64_t MinCoins(const Account &account) { return Economy::GiftOfShots(account, MIN_SHOTS, 3000); }
	int64_t MaxCoins(const Account &account) { return Economy::GiftOfShots(account, MAX_SHOTS, 5000); }

	// Whether the player allows notifications.
	const SavedValue<bool> ALLOWS_NOTIFICATIONS{"allowsNotifications", true};
	const SavedValue<int64_t> LAST_PUSH_GIFT_DAY{"lastPushGiftDay"};

	// The red dot and the claim share this test, so the dot shows just when a claim would succeed.
	// Switching notifications off does not use up the day's gift.
	bool IsGiftDue(const Account &account, double now)
	{
		return account.Read(ALLOWS_NOTIFICATIONS) && !ServerDay::WasDoneToday(account, now, LAST_PUSH_GIFT_DAY);
	}
}

RED_DOT("push_gift", const Account &account, double now) { return IsGiftDue(account, now); }

DATA_VALUE("pushOpen", const Account &account, double) { return account.Read(ALLOWS_NOTIFICATIONS); }
DATA_VALUE("pushTaken", const Account &account, double now) { return ServerDay::WasDoneToday(account, now, LAST_PUSH_GIFT_DAY); }

ANSWER("game_set_push_notification")
{
	account.Write(ALLOWS_NOTIFICATIONS, params.At("open").As<bool>());
	Reply(Json::Object());
}

ANSWER("game_push_gift_info")
{
	// The pairs are the lowest and highest amounts, coins first and then diamonds.
	Reply({{"res", {{"reward_desc", {{MinCoins(account), MaxCoins(account)}, {MIN_DIAMONDS, MAX_DIAMONDS}}}}}});
}

ANSWER("game_get_push_gift_reward")
{
	constexpr int STEPS = 4;
	// Tested here again, because the request can come without a red dot or for a second time.
	if(!IsGiftDue(account, Now()))
		return Refuse();

	// The day is marked before the payment, so a repeated request is refused until the next server
	// day.
	ServerDay::MarkDone(account, Now(), LAST_PUSH_GIFT_DAY);
	// A few steps between both, so that the sum is a round number.
	const int64_t minCoins = MinCoins(account);
	// With a range of 3000 to 5000 the step is 500, and the coins are 3000, 3500, 4000, 4500 or
	// 5000. The division rounds down, so the top amount can be up to three coins below MaxCoins.
	const int64_t step = (MaxCoins(account) - minCoins) / STEPS;
	const int64_t coins = minCoins + step * Random::Range(0, STEPS + 1);
	const int diamonds = Random::Range(MIN_DIAMONDS, MAX_DIAMONDS + 1);

	Json res{{"rewards", Account::Rewards({{CurrencyId::COINS, coins}, {CurrencyId::DIAMONDS, diamonds}})}};
	Relics::PayWithBonus(account, res);
	Reply({{"res", res}});
}
}

// The month card: coins at once, and a gift each day.
#include "MonthCard.h"

#include "client/core/GameRules.h"
#include "sandbox/Answer.h"
#include "sandbox/DataFiller.h"
#include "sandbox/calendar/ServerDay.h"
#include "sandbox/shared/Cashier.h"
#include "sandbox/shared/Economy.h"
#include "sandbox/shared/RedDots.h"
#include "sandbox/shared/Relics.h"

using namespace std;

namespace Rivu {
namespace {
	int64_t CoinsOnPurchase(const Account &account)
	{
		constexpr int64_t FIRST_COINS = 200'000;
		return Economy::PurchaseCoins(account, FIRST_COINS);
	}

	// Calculated anew at each call, so the gift of a later day can differ from the one that was
	// shown with the purchase. The diamonds stay fixed.
	Json DailyGift(const Account &account)
	{
		constexpr double GIFT_SHOTS = 75;
		constexpr int64_t MIN_COINS = 12'000, DIAMONDS = 20;

		// Grows with the cannon that the player has on that day.
		const int64_t coins = Economy::GiftOfShots(account, GIFT_SHOTS, Economy::PurchaseCoins(account, MIN_COINS));
		return Account::Rewards({{CurrencyId::COINS, coins}, {CurrencyId::DIAMONDS, DIAMONDS}});
	}

	// The end day itself gives nothing: with an endDay of 130, the last gift is on day 129. There
	// is one gift a day, and one that is not fetched on its day is not made up for.
	bool IsGiftDue(const MonthCardState &card, int today) { return card.endDay > today && card.lastGiftDay != today; }

	optional<Goods> DescribeGoods(Sandbox &server, const Text &prodId)
	{
		if(prodId != "QX28_TEXMEMBER30")
			return {};

		auto prolong = [&server] {
			MonthCardState card = server.account.Read(Saved::MONTH_CARD);
			// A running card is extended from its end, and one that is over from today. On day
			// 100, an endDay of 110 counts on from 110, and one of 90 from 100. The lastGiftDay
			// stays, so renewing brings no second gift on the same day.
			card.endDay = max(card.endDay, ServerDay::DayNumber(server.Now())) + GameRules::MONTH_CARD_DAYS;
			server.account.Write(Saved::MONTH_CARD, card);
		};

		return Goods{
			.price = Cashier::PriceOf(prodId),
			.content = {{CurrencyId::COINS, CoinsOnPurchase(server.account)}},
			.onDelivery = prolong,
			.laterRewards = DailyGift(server.account),
		};
	}

	SELLER(DescribeGoods);
}

DATA_VALUE("memberInfo", const Account &account, double now)
{
	const MonthCardState card = account.Read(Saved::MONTH_CARD);
	const int today = ServerDay::DayNumber(now);
	// Today counts among the remaining days: an endDay of 105 on day 100 leaves 5. A card that is
	// long over would give a negative number, hence the limit of 0.
	return {{"isMember", card.endDay > today}, {"remainDays", max(card.endDay - today, 0)}, {"canCheckin", IsGiftDue(card, today)}};
}

RED_DOT("month_card", const Account &account, double now) { return IsGiftDue(account.Read(Saved::MONTH_CARD), ServerDay::DayNumber(now)); }

ANSWER("game_member_daily_reward")
{
	enum { PAID, CLAIMED, NO_CARD };
	MonthCardState card = account.Read(Saved::MONTH_CARD);
	const int today = ServerDay::DayNumber(Now());
	// A gift is not due for one of two reasons, and the end of the card tells them apart.
	if(!IsGiftDue(card, today))
		return Reply({{"code", card.endDay > today ? CLAIMED : NO_CARD}, {"reward", Json::Array()}});

	// PayWithBonus pays what stands under "reward", so the gift has to be in the answer before the
	// call.
	Json answer{{"code", PAID}, {"reward", DailyGift(account)}};
	Relics::PayWithBonus(account, answer, "reward");
	// Uses the day that was checked above, so a midnight in between cannot mark the wrong day.
	card.lastGiftDay = today;
	account.Write(Saved::MONTH_CARD, card);
	Reply(answer);
}
}

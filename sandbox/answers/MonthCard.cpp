// The month card: coins at once, and a gift each day.
#include "MonthCard.h"

#include "Answer.h"
#include "Cashier.h"
#include "GameRules.h"
#include "RedDots.h"
#include "Relics.h"
#include "ServerDay.h"
#include "Worth.h"

using namespace std;

namespace Rivu {
namespace {
	// Used both for the goods on sale and for what the player sees of them, so the two agree.
	int64_t CoinsOnPurchase(const Account &account) { return Worth::PurchaseCoins(account, 200'000); }

	// By the cannon that the player has when the gift is taken.
	Json DailyGift(const Account &account)
	{
		constexpr double GIFT_SHOTS = 75;
		return Account::Rewards({{Account::COINS, Worth::GiftOfShots(account, GIFT_SHOTS, Worth::PurchaseCoins(account, 12'000))},
			{Account::DIAMONDS, 20}});
	}

	// Both days are numbers from ServerDay::DayNumber; 0 stands for no card and no gift yet.
	struct Card {
		// The first day on which it is over.
		int endDay = 0;
		// The day of the last gift.
		int lastGiftDay = 0;
		NOTED_AS("until, taken", endDay, lastGiftDay);
	};
	const Note<Card> CARD{"card"};
	// The part of the card that clients read.
	const Note<Json> MEMBERSHIP{"memberInfo", Json::Object()};

	// With endDay 100, day 99 is the last that brings a gift, and only if lastGiftDay is not 99
	// already.
	bool IsGiftDue(const Card &card, int today) { return card.endDay > today && card.lastGiftDay != today; }

	void SaveCard(Sandbox &server, const Card &card)
	{
		const int today = int(ServerDay::DayNumber(server.Now()));
		server.account.Write(CARD, card);
		// Derived from the card and today's date, so it goes stale overnight and must be written
		// again even if the card is unchanged. An expired card shows 0 days, not a negative
		// number.
		server.account.Write(MEMBERSHIP,
			{{"isMember", card.endDay > today}, {"remainDays", max(card.endDay - today, 0)}, {"canCheckin", IsGiftDue(card, today)}});
	}

	optional<Goods> DescribeGoods(Sandbox &server, const Text &prodId)
	{
		if(prodId != "QX28_TEXMEMBER30")
			return {};
		auto prolong = [&server] {
			// Read on delivery, not when the goods are described, so that changes in between are
			// kept.
			Card card = server.account.Read(CARD);
			// A running card is prolonged from its end, an expired one from today: on day 100, an
			// end of 110 grows from 110, but one of 90 grows from 100.
			card.endDay = max(card.endDay, int(ServerDay::DayNumber(server.Now()))) + GameRules::MONTH_CARD_DAYS;
			SaveCard(server, card);
		};
		return Goods{
			.price = Cashier::PriceOf(prodId),
			.content = {{Account::COINS, CoinsOnPurchase(server.account)}},
			.onDelivery = prolong,
			.laterRewards = DailyGift(server.account),
		};
	}

	SELLER(DescribeGoods);
}

void MonthCard::OnLogin(Sandbox &server) { SaveCard(server, server.account.Read(CARD)); }

RED_DOT("month_card") { return IsGiftDue(account.Read(CARD), int(ServerDay::DayNumber(now))); }

ANSWER("game_member_daily_reward")
{
	enum { PAID, TAKEN, NO_CARD };
	Card card = account.Read(CARD);
	const int today = int(ServerDay::DayNumber(Now()));
	if(!IsGiftDue(card, today)) {
		// Nothing is paid, but the membership is brought up to date.
		SaveCard(server, card);
		return Reply({{"code", card.endDay > today ? TAKEN : NO_CARD}, {"reward", Json::Array()}});
	}
	Json answer{{"code", PAID}, {"reward", DailyGift(account)}};
	Relics::PayRewards(account, answer, "reward");
	// Closes the gift for today; SaveCard then also turns canCheckin off.
	card.lastGiftDay = today;
	SaveCard(server, card);
	Reply(answer);
}
}

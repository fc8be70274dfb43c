// The month card: coins at once, and a gift each day.
#include "MonthCard.h"

#include "Answer.h"
#include "Cashier.h"
#include "GameRules.h"
#include "ReadNote.h"
#include "RedDots.h"
#include "Relics.h"
#include "ServerDay.h"
#include "Worth.h"

using namespace std;

namespace Rivu {
namespace {
	int64_t CoinsOnPurchase(const Account &account) { return Worth::PurchaseCoins(account, 200'000); }

	// By the cannon that the player has when the gift is taken.
	Json Daily(const Account &account)
	{
		constexpr double SHOTS = 75;
		return Account::Rewards({{Account::COINS, Worth::GiftOfShots(account, SHOTS, Worth::PurchaseCoins(account, 12'000))},
			{Account::DIAMONDS, 20}});
	}

	// The last day of the card, and the day of the last gift.
	struct Card {
		int until = 0, taken = 0;
		NOTED(until, taken);
	};
	Card CardOf(const Account &account) { return ReadNote<Card>(account, "card"); }

	bool IsGiftDue(const Card &card, int today) { return card.until > today && card.taken != today; }

	void Save(Sandbox &server, const Card &card)
	{
		int today = int(ServerDay::DayNumber(server.Now()));
		server.account.notes.Set("card", card.Write());
		server.account.notes.Set("memberInfo",
			{{"isMember", card.until > today}, {"remainDays", max(card.until - today, 0)}, {"canCheckin", IsGiftDue(card, today)}});
	}

	optional<Goods> Sell(Sandbox &server, const Text &prodId)
	{
		if(prodId != "QX28_TEXMEMBER30")
			return {};
		return Goods{.price = Cashier::PriceOf(prodId),
			.content = {{"chip", CoinsOnPurchase(server.account)}},
			.onDelivery =
				[&server] {
					Card card = CardOf(server.account);
					card.until = max(card.until, int(ServerDay::DayNumber(server.Now()))) + GameRules::MONTH_CARD_DAYS;
					Save(server, card);
				},
			.laterRewards = Daily(server.account)};
	}

	SELLER(Sell);
}

void MonthCard::OnLogin(Sandbox &server) { Save(server, CardOf(server.account)); }

RED_DOT("month_card") { return IsGiftDue(CardOf(account), int(ServerDay::DayNumber(now))); }

ANSWER("game_member_daily_reward")
{
	Card card = CardOf(account);
	int today = int(ServerDay::DayNumber(Now()));
	bool isDue = IsGiftDue(card, today);
	Json answer{{"code", isDue ? 0 : card.until > today ? 1 : 2}, {"reward", Json::Array()}};
	if(isDue) {
		answer.Set("reward", Daily(account));
		Relics::PayRewards(account, answer, "reward");
	}
	card.taken = isDue ? today : card.taken;
	Save(server, card);
	Reply(answer);
}
}

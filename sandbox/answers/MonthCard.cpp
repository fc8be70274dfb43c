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
	int64_t AtOnce(const Books &books) { return Worth::Bought(books, 200'000); }
	// By the cannon that the player has when the gift is taken.
	Json Daily(const Books &books)
	{
		constexpr double SHOTS = 75;
		return Books::Rewards({{Books::COINS, Worth::Gift(books, SHOTS, Worth::Bought(books, 12'000))}, {Books::DIAMONDS, 20}});
	}

	// The last day of the card, and the day of the last gift.
	struct Card {
		int until = 0, taken = 0;
		void Read(const Json &in) { READ(in, until, taken); }
	};
	Card CardOf(const Books &books) { return ReadNote<Card>(books, "card"); }

	bool IsGiftDue(const Card &card, int today) { return card.until > today && card.taken != today; }

	void Keep(Sandbox &server, const Card &card)
	{
		int today = int(ServerDay::Number(server.Now()));
		server.books.notes.Set("card", {{"until", card.until}, {"taken", card.taken}});
		server.books.notes.Set("memberInfo",
			{{"isMember", card.until > today}, {"remainDays", max(card.until - today, 0)}, {"canCheckin", IsGiftDue(card, today)}});
	}

	optional<Goods> Sell(Sandbox &server, const Text &prodId)
	{
		if(prodId != "QX28_TEXMEMBER30")
			return {};
		return Goods{.price = Cashier::PriceOf(prodId),
			.content = {{"chip", AtOnce(server.books)}},
			.handOver =
				[&server] {
					Card card = CardOf(server.books);
					card.until = max(card.until, int(ServerDay::Number(server.Now()))) + GameRules::MONTH_CARD_DAYS;
					Keep(server, card);
				},
			.later = Daily(server.books)};
	}
	const bool isSeller = Cashier::Know(&Sell);
}

void MonthCard::Greet(Sandbox &server) { Keep(server, CardOf(server.books)); }

RED_DOT("month_card") { return IsGiftDue(CardOf(books), int(ServerDay::Number(now))); }

ANSWER("game_member_daily_reward")
{
	Card card = CardOf(books);
	int today = int(ServerDay::Number(Now()));
	bool isDue = IsGiftDue(card, today);
	Json answer{{"code", isDue ? 0 : card.until > today ? 1 : 2}, {"reward", Json::Array()}};
	if(isDue) {
		answer.Set("reward", Daily(books));
		Relics::Earn(books, answer, "reward");
	}
	card.taken = isDue ? today : card.taken;
	Keep(server, card);
	Reply(answer);
}
}

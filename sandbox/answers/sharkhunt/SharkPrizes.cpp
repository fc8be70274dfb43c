/*
 * Holds the prize tables for the day and the week, shows them as JSON and mails a prize to the
 * player. Both paths pass each table entry through ForCannonOf, so the list shows the laser and
 * count that a mail would bring for the same cannon. MailPrize turns a rank, counted from 1, into
 * a table entry and ignores ranks past lastRank.
 */
#include "SharkPrizes.h"

#include "engine/core/Format.h"
#include "sandbox/shared/Mailbox.h"
#include "sandbox/shared/WeaponCards.h"

using namespace std;

namespace Rivu {
const SharkPrizes SharkPrizes::DAY{
	.prizes =
		{
			{.kind = 3, .count = 3},
			{.kind = 3, .count = 2},
			{.kind = 3, .count = 1},
			{.kind = 2, .count = 2},
			{.kind = 2, .count = 1},
			{.kind = 1, .count = 1},
		},
	.lastRank = 10,
	.mail = "恭喜您在昨日狩猎大白鲨活动中，伤害爆炸，获得了第{0}名，奖励{1}个激光{2}，请尽快领取！",
};

const SharkPrizes SharkPrizes::WEEK{
	.prizes = {{.kind = 4, .count = 3}, {.kind = 4, .count = 2}, {.kind = 4, .count = 1}},
	.lastRank = 3,
	.mail = "狩猎大白鲨活动圆满结束，恭喜您获得了英雄榜第{0}名，奖励{1}个激光{2}，请尽快领取！",
};

SharkPrize SharkPrize::ForCannonOf(const Account &account) const
{
	constexpr int BEST_OF_A_DAY = 3;
	const int neededKind = ItemId::LaserNumber(WeaponCards::LaserForGift(account));
	// A prize is never made weaker. If the cannon needs kind 4, two lasers of kind 3 become two of
	// kind 4, but two of kind 2 become a single one.
	if(neededKind <= kind)
		return *this;
	return {.kind = neededKind, .count = kind == BEST_OF_A_DAY ? count : 1};
}

Json SharkPrizes::ToJson(const Account &account) const
{
	Json all = Json::Array();
	for(const SharkPrize &usual : prizes) {
		const SharkPrize prize = usual.ForCannonOf(account);
		all.Append({{"name", Account::NameOf(prize.Laser())}, {"count", prize.count}, {"textName", ""}});
	}
	return all;
}

void SharkPrizes::MailPrize(Sandbox &server, optional<int> rank, bool isRecent) const
{
	constexpr const char *ROMAN_KINDS[]{"I", "II", "III", "IV", "V"};
	if(!rank || *rank > lastRank)
		return;
	// Ranks past the table's end share its last entry: rank 8 of a day takes min(8, 6) - 1 = 5,
	// one laser of kind 1.
	const SharkPrize prize = prizes[min(size_t(*rank), prizes.size()) - 1].ForCannonOf(server.account);
	const Text text = isRecent ? Texts::Format(mail, {*rank, prize.count, ROMAN_KINDS[prize.kind - 1]}) : "string_letter_hunt";
	Mailbox::WriteMail(server.account, server.Now(), Mailbox::SYSTEM, "狩猎大白鲨", text, Account::Rewards({{prize.Laser(), prize.count}}));
}
}

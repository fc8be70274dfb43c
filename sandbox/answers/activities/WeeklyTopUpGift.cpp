/*
 * Grants a bundle of items once a week to players whose payments since the start of their week
 * reach a threshold. The saved state holds the week, the total paid when it began and whether the
 * gift was claimed; what counts is the difference to the present total. GiftAt works out the state
 * for a moment without saving it, which suffices for the page and the red dot. SettleWeek has to
 * save a new week before purchases can count in it, as until then each call takes the present
 * total as the start.
 */
#include "WeeklyTopUpGift.h"

#include "client/core/GameRules.h"
#include "engine/core/DateTime.h"
#include "sandbox/calendar/ServerDay.h"
#include "sandbox/shared/Mailbox.h"
#include "sandbox/shared/RedDots.h"
#include "sandbox/shared/WeaponCards.h"

using namespace std;

namespace Rivu {
namespace {
	Account::Counts GiftItems(const Account &account)
	{
		return {{WeaponCards::LaserForSale(account), 3}, {ItemId::FURY, 10}, {ItemId::FREEZE, 20}};
	}

	// The gift's weeks begin on Thursdays, as the first day of 1970 was one.
	TopUpGiftState GiftAt(const Account &account, double now)
	{
		const TopUpGiftState gift = account.Read(Saved::TOP_UP_GIFT);
		// Whole-number division: days 14 to 20 all give week 2.
		const int64_t week = ServerDay::DayNumber(now) / ServerDay::WEEK_DAYS;
		return gift.week == week ? gift : TopUpGiftState{week, account.Read(Saved::DOLLARS_PAID), false};
	}
}

void WeeklyTopUpGift::SettleWeek(Account &account, double now)
{
	const TopUpGiftState last = account.Read(Saved::TOP_UP_GIFT);
	const TopUpGiftState gift = GiftAt(account, now);
	// A player without a saved state would otherwise be judged by the defaults, week 0 and nothing
	// paid before, and all that he ever paid would earn a gift.
	if(account.Has(Saved::TOP_UP_GIFT) && last.week != gift.week && last.IsDue(account))
		Mailbox::WriteUnclaimed(account, now, "string_activity_charge", GiftItems(account), "string_letter_charge");
	account.Write(Saved::TOP_UP_GIFT, gift);
}

Json WeeklyTopUpGift::Page(const Account &account, double now)
{
	const TopUpGiftState gift = GiftAt(account, now);
	// The reverse of the division in GiftAt: week 2 starts 14 days after the first day of 1970.
	// The end is the first second of the next week.
	const int64_t startTime = gift.week * ServerDay::WEEK_DAYS * ServerDay::DAY_SECONDS;
	const int64_t endTime = startTime + ServerDay::WEEK_DAYS * ServerDay::DAY_SECONDS;
	auto format = [](int64_t moment) { return DateTime::Utc(double(moment)).Format("yyyy-MM-dd HH:mm"); };

	return {
		{"startTime", format(startTime)},
		{"endTs", format(endTime)},
		{"endTime", endTime},
		{"rmbs", gift.DollarsOfWeek(account)},
		{"rw", int(gift.isClaimed)},
		{"laser", ItemId::LaserNumber(WeaponCards::LaserForSale(account))},
		{"satisfy", int(gift.IsEarned(account))},
	};
}

UNCLAIMED(Saved::TOP_UP_GIFT, Sandbox &server) { WeeklyTopUpGift::SettleWeek(server.account, server.Now()); }
RED_DOT("charge", const Account &account, double now) { return GiftAt(account, now).IsDue(account); }

ANSWER("activity_fish_reward")
{
	TopUpGiftState gift = GiftAt(account, Now());
	if(params.At("activityId").ToText() != "charge" || !gift.IsDue(account))
		return Refuse();

	gift.isClaimed = true;
	account.Write(Saved::TOP_UP_GIFT, gift);

	// The list depends on the account, so it is built once: the same items are added, marked as
	// bought and reported.
	const Account::Counts rewards = GiftItems(account);
	for(const auto &[itemId, count] : rewards)
		account.Add(itemId, count);
	WeaponCards::MarkBought(account, rewards);
	Reply({{"activityId", "charge"}, {"rwx", Account::ToJson(rewards)}});
}
}

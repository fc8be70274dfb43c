/*
 * Gives a bundle of items once a week to players whose purchases in that week reach a set sum. The
 * account keeps one note with the week, the purchases before it and whether the gift was taken.
 * Loading a note of another week yields a fresh state that is not yet stored. Only opening the
 * page stores it, after mailing a gift that was still due. The red dot and the claim work on the
 * loaded state, so an old week's gift cannot be claimed here, only received by mail.
 */
#include "TopUpGift.h"

#include "DateTime.h"
#include "GameRules.h"
#include "Mailbox.h"
#include "ReadNote.h"
#include "RedDots.h"
#include "ServerDay.h"
#include "Worth.h"

using namespace std;

namespace Rivu {
namespace {
	constexpr int64_t WEEK = 7;

	map<Text, int64_t> GiftItems(const Account &account)
	{
		return {{Account::Item(Worth::BoughtLaserCard(account)), 3}, {Account::FURY, 10}, {Account::FREEZE, 20}};
	}

	int64_t ToppedUp(const Account &account) { return ReadNote<int64_t>(account, "vipPoints"); }

	// Purchases count from the first look in a week on.
	struct Gift {
		// The -1 marks an account that has no note yet; Page relies on it.
		int64_t week = -1, before = 0;
		bool isTaken = false;
		NOTED(week, before, isTaken);

		static Gift Load(const Account &account, double now)
		{
			Gift gift = ReadNote<Gift>(account, "topUpGift");
			// Weeks are whole sevens of day numbers, not calendar weeks: days 19,999 to 20,005 all
			// give 2857.
			if(int64_t week = ServerDay::DayNumber(now) / WEEK; gift.week != week)
				gift = {week, ToppedUp(account), false};
			return gift;
		}

		void Save(Account &account) const { account.notes.Set("topUpGift", Write()); }
		int64_t Sum(const Account &account) const { return ToppedUp(account) - before; }
		bool IsDue(const Account &account) const { return !isTaken && Sum(account) >= GameRules::TOP_UP_GIFT_DOLLARS; }
	};
}

Json TopUpGift::Page(Account &account, double now)
{
	Gift gift = Gift::Load(account, now);
	// Reads the note again, because Load has already replaced an outdated one. This must come
	// before Save, which overwrites the old week and so also keeps the letter from being sent
	// twice.
	if(Gift last = ReadNote<Gift>(account, "topUpGift"); last.week >= 0 && last.week != gift.week && last.IsDue(account))
		Mailbox::WriteUncollected(account, now, "string_activity_charge", GiftItems(account), "string_letter_charge");
	gift.Save(account);
	auto moment = [&](int64_t week) { return DateTime::Utc(double(week * WEEK * ServerDay::DAY)).Format("yyyy-MM-dd HH:mm"); };
	// The laser card is told as a number from 1 on: LASER1 gives 1.
	return {{"startTime", moment(gift.week)}, {"endTs", moment(gift.week + 1)}, {"endTime", (gift.week + 1) * WEEK * ServerDay::DAY},
		{"rmbs", gift.Sum(account)}, {"rw", int(gift.isTaken)}, {"laser", Worth::BoughtLaserCard(account) - ItemId::LASER1 + 1},
		{"satisfy", int(gift.Sum(account) >= GameRules::TOP_UP_GIFT_DOLLARS)}};
}

UNCOLLECTED("topUpGift") { TopUpGift::Page(server.account, server.Now()); }
RED_DOT("charge") { return Gift::Load(account, now).IsDue(account); }

ANSWER("activity_fish_reward")
{
	Gift gift = Gift::Load(account, Now());
	// In a new week that Page has not begun yet, the sum is 0, so nothing is due and nothing is
	// stored.
	if(params.At("activityId").ToText() != "charge" || !gift.IsDue(account))
		return Reply({{"code", 1}});
	gift.isTaken = true;
	gift.Save(account);
	Json won = Json::Object();
	for(const auto &[thing, count] : GiftItems(account)) {
		account.Add(thing, count);
		won.Set(thing, count);
	}
	Worth::MarkBoughtCards(account, won);
	Reply({{"activityId", "charge"}, {"rwx", won}});
}
}

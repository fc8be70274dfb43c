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
	map<Text, int64_t> Things(const Books &books)
	{
		return {{Books::Item(Worth::BoughtLaser(books)), 3}, {Books::FURY, 10}, {Books::FREEZE, 20}};
	}

	int64_t ToppedUp(const Books &books) { return ReadNote<int64_t>(books, "vipPoints"); }

	// Purchases count from the first look in a week on.
	struct Gift {
		int64_t week = -1, before = 0;
		bool isTaken = false;
		void Read(const Json &in) { READ(in, week, before, isTaken); }

		static Gift Of(const Books &books, double now)
		{
			Gift gift = ReadNote<Gift>(books, "topUpGift");
			if(int64_t week = ServerDay::Number(now) / WEEK; gift.week != week)
				gift = {week, ToppedUp(books), false};
			return gift;
		}
		void Keep(Books &books) const { books.notes.Set("topUpGift", {{"week", week}, {"before", before}, {"isTaken", isTaken}}); }
		int64_t Sum(const Books &books) const { return ToppedUp(books) - before; }
		bool IsDue(const Books &books) const { return !isTaken && Sum(books) >= GameRules::TOP_UP_GIFT_DOLLARS; }
	};
}

Json TopUpGift::Page(Books &books, double now)
{
	Gift gift = Gift::Of(books, now);
	if(Gift last = ReadNote<Gift>(books, "topUpGift"); last.week >= 0 && last.week != gift.week && last.IsDue(books))
		Mailbox::WriteLeft(books, now, "string_activity_charge", Things(books), "string_letter_charge");
	gift.Keep(books);
	auto moment = [&](int64_t week) { return DateTime::Utc(double(week * WEEK * ServerDay::DAY)).Format("yyyy-MM-dd HH:mm"); };
	return {{"startTime", moment(gift.week)}, {"endTs", moment(gift.week + 1)}, {"endTime", (gift.week + 1) * WEEK * ServerDay::DAY},
		{"rmbs", gift.Sum(books)}, {"rw", int(gift.isTaken)}, {"laser", Worth::BoughtLaser(books) - ItemId::LASER1 + 1},
		{"satisfy", int(gift.Sum(books) >= GameRules::TOP_UP_GIFT_DOLLARS)}};
}

LEFT_OVER("topUpGift") { TopUpGift::Page(server.books, server.Now()); }
RED_DOT("charge") { return Gift::Of(books, now).IsDue(books); }

ANSWER("activity_fish_reward")
{
	Gift gift = Gift::Of(books, Now());
	if(params.At("activityId").ToText() != "charge" || !gift.IsDue(books))
		return Reply({{"code", 1}});
	gift.isTaken = true;
	gift.Keep(books);
	Json won = Json::Object();
	for(const auto &[thing, count] : Things(books)) {
		books.Add(thing, count);
		won.Set(thing, count);
	}
	Worth::KeepBought(books, won);
	Reply({{"activityId", "charge"}, {"rwx", won}});
}
}

// The magic box: thirty places for a week. Purchases earn one draw a day; a few come with the box.
#include "Random.h"
#include "ReadNote.h"
#include "RedDots.h"
#include "ServerDay.h"
#include "Spares.h"
#include "Timetable.h"
#include "Worth.h"

using namespace std;

namespace Rivu {
namespace {
	constexpr const char *NOTE = "magicbox";
	// In coupons; ten are a dollar.
	constexpr int64_t COUPONS_PER_DRAW = 30, COUPONS_PER_DOLLAR = 10;
	constexpr int PLACES = 30, FIRST_DRAWS = 3;

	int64_t ToppedUp(const Books &books) { return ReadNote<int64_t>(books, "vipPoints") * COUPONS_PER_DOLLAR; }

	struct Box {
		// `before` is the sum of purchases when the day began.
		int64_t week = -1, day = -1, before = 0;
		bool hasEarned = false;
		int32_t turns = FIRST_DRAWS;
		vector<int32_t> used;
		void Read(const Json &in) { READ(in, week, day, before, hasEarned, turns, used); }
		void Keep(Books &books) const
		{
			books.notes.Set(NOTE,
				{{"week", week}, {"day", day}, {"before", before}, {"hasEarned", hasEarned}, {"turns", turns}, {"used", used}});
		}
		bool IsOver() const { return used.size() == PLACES; }
	};

	Box Of(const Books &books, double now)
	{
		Box box = ReadNote<Box>(books, NOTE);
		if(int64_t week = ServerDay::Week(now); box.week != week) {
			if(box.week >= 0)
				box.used.clear();
			box.week = week;
		}
		auto earn = [&] {
			if(!box.hasEarned && ToppedUp(books) - box.before >= COUPONS_PER_DRAW) {
				box.hasEarned = true;
				++box.turns;
			}
		};
		if(int64_t day = ServerDay::Number(now); box.day != day) {
			// The draw of the last day may not have been counted yet.
			if(box.day >= 0)
				earn();
			box.day = day;
			box.before = ToppedUp(books);
			box.hasEarned = false;
		}
		earn();
		return box;
	}
}

ANSWER("game_get_magicbox_info")
{
	if(!Timetable::IsOpen(books, Now(), "magicbox"))
		return Reply({{"res", Json::Object()}});
	Box box = Of(books, Now());
	box.Keep(books);
	Reply({{"res",
		{{"usedPositions", box.used}, {"isRoundEnd", int(box.IsOver())}, {"slotTimes", box.turns}, {"hasGotSlotTime", int(box.hasEarned)},
			{"dayLeftSeconds", ServerDay::SecondsLeft(Now())}}}});
}

// The prizes of the message file, without pieces of complete relics. Coins grow with the player.
static Json Prizes(Sandbox &server)
{
	Json prizes = server.Message("game_get_magicbox_rewards").At("result").At("res").Clone();
	for(Json prize : prizes.Items()) {
		if(Json reward = prize.At("reward"); reward.At("name").ToText() == Books::COINS)
			reward.Set("count", Worth::Grown(server.books, reward.At("count").As<int64_t>()));
		for(int relic : {ItemId::RELIC_BELL, ItemId::RELIC_BASIN, ItemId::RELIC_WING})
			if(prize.At("reward").At("name").ToText() == Books::Item(relic))
				prize.At("reward").Set("name", Books::Item(Spares::RelicOrLaser(server.books, relic)));
	}
	return prizes;
}

ANSWER("game_get_magicbox_rewards") { Reply({{"res", Prizes(server)}}); }

ANSWER("game_magicbox_slot")
{
	Box box = Of(books, Now());
	if(box.turns < 1 || box.IsOver())
		return Reply({{"code", 1}});
	int32_t pos = 0;
	do
		pos = Random::Range(1, PLACES + 1);
	while(ranges::find(box.used, pos) != box.used.end());
	box.used.push_back(pos);
	--box.turns;
	box.Keep(books);
	Json prize = Prizes(server).At(pos - 1).At("reward");
	books.Add(prize.At("name").ToText(), prize.At("count").As<int64_t>());
	Reply({{"res", {{"pos", pos}, {"isRoundEnd", int(box.IsOver())}, {"rewards", Json::Array({prize})}}}});
}

RED_DOT("magicbox")
{
	Box box = Of(books, now);
	return box.IsOver() ? 0 : box.turns;
}
}

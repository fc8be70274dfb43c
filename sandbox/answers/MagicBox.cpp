// The magic box: thirty places for a week. Purchases earn one draw a day; a few come with the box.
#include "Random.h"
#include "ReadNote.h"
#include "RedDots.h"
#include "ServerDay.h"
#include "SpareItems.h"
#include "Timetable.h"
#include "Worth.h"

using namespace std;

namespace Rivu {
namespace {
	constexpr const char *NOTE = "magicbox";
	// In coupons; ten are a dollar.
	constexpr int64_t COUPONS_PER_DRAW = 30, COUPONS_PER_DOLLAR = 10;
	constexpr int PLACES = 30, FIRST_DRAWS = 3;

	int64_t ToppedUp(const Account &account) { return ReadNote<int64_t>(account, "vipPoints") * COUPONS_PER_DOLLAR; }

	struct Variant {
		// `before` is the sum of purchases when the day began.
		int64_t week = -1, day = -1, before = 0;
		bool hasEarned = false;
		int32_t turns = FIRST_DRAWS;
		vector<int32_t> used;
		NOTED(week, day, before, hasEarned, turns, used);
		void Save(Account &account) const { account.notes.Set(NOTE, Write()); }
		bool IsOver() const { return used.size() == PLACES; }
	};

	Variant Load(const Account &account, double now)
	{
		Variant box = ReadNote<Variant>(account, NOTE);
		if(int64_t week = ServerDay::WeekNumber(now); box.week != week) {
			if(box.week >= 0)
				box.used.clear();
			box.week = week;
		}
		auto earn = [&] {
			if(!box.hasEarned && ToppedUp(account) - box.before >= COUPONS_PER_DRAW) {
				box.hasEarned = true;
				++box.turns;
			}
		};
		if(int64_t day = ServerDay::DayNumber(now); box.day != day) {
			// The draw of the last day may not have been counted yet.
			if(box.day >= 0)
				earn();
			box.day = day;
			box.before = ToppedUp(account);
			box.hasEarned = false;
		}
		earn();
		return box;
	}
}

ANSWER("game_get_magicbox_info")
{
	if(!Timetable::IsOpen(account, Now(), "magicbox"))
		return Reply({{"res", Json::Object()}});
	Variant box = Load(account, Now());
	box.Save(account);
	Reply({{"res",
		{{"usedPositions", box.used}, {"isRoundEnd", int(box.IsOver())}, {"slotTimes", box.turns}, {"hasGotSlotTime", int(box.hasEarned)},
			{"dayLeftSeconds", ServerDay::SecondsLeft(Now())}}}});
}

// The prizes of the message file, without pieces of complete relics. Coins grow with the player.
static Json Prizes(Sandbox &server)
{
	Json prizes = server.ReadMessageFile("game_get_magicbox_rewards").At("result").At("res").Clone();
	for(Json prize : prizes.Items()) {
		if(Json reward = prize.At("reward"); reward.At("name").ToText() == Account::COINS)
			reward.Set("count", Worth::ScaledGift(server.account, reward.At("count").As<int64_t>()));
		for(int relic : {ItemId::RELIC_BELL, ItemId::RELIC_BASIN, ItemId::RELIC_WING})
			if(prize.At("reward").At("name").ToText() == Account::Item(relic))
				prize.At("reward").Set("name", Account::Item(SpareItems::RelicOrLaser(server.account, relic)));
	}
	return prizes;
}

ANSWER("game_get_magicbox_rewards") { Reply({{"res", Prizes(server)}}); }

ANSWER("game_magicbox_slot")
{
	Variant box = Load(account, Now());
	if(box.turns < 1 || box.IsOver())
		return Reply({{"code", 1}});
	int32_t pos = 0;
	do
		pos = Random::Range(1, PLACES + 1);
	while(ranges::find(box.used, pos) != box.used.end());
	box.used.push_back(pos);
	--box.turns;
	box.Save(account);
	Json prize = Prizes(server).At(pos - 1).At("reward");
	account.Add(prize.At("name").ToText(), prize.At("count").As<int64_t>());
	Reply({{"res", {{"pos", pos}, {"isRoundEnd", int(box.IsOver())}, {"rewards", Json::Array({prize})}}}});
}

RED_DOT("magicbox")
{
	Variant box = Load(account, now);
	return box.IsOver() ? 0 : box.turns;
}
}

// The magic box: thirty positions for a week. Purchases earn one draw a day; a few come with the box.
#include "client/tables/Items.h"
#include "engine/core/Random.h"
#include "sandbox/calendar/ServerDay.h"
#include "sandbox/calendar/Timetable.h"
#include "sandbox/shared/Cashier.h"
#include "sandbox/shared/Economy.h"
#include "sandbox/shared/RedDots.h"
#include "sandbox/shared/SpareItems.h"

using namespace std;

namespace Rivu {
namespace {
	constexpr int64_t COUPONS_PER_DRAW = 30;
	constexpr int POSITIONS = 30;
	constexpr int FIRST_DRAWS = 3;

	struct MagicBox {
		// None before the first visit.
		optional<int64_t> week, day;
		// Coupons that were bought until the day began.
		int64_t couponsBefore = 0;
		// Whether this day's purchases have earned a draw.
		bool hasEarnedDraw = false;
		// The draws that are left.
		int draws = FIRST_DRAWS;
		// The positions of the boxes that were opened.
		vector<int> drawnPositions;
		SAVED(week, day, couponsBefore, hasEarnedDraw, draws, drawnPositions);

		bool IsEmpty() const { return drawnPositions.size() == POSITIONS; }

		void CountPurchases(const Account &account)
		{
			if(hasEarnedDraw || Cashier::BoughtCoupons(account) - couponsBefore < COUPONS_PER_DRAW)
				return;
			hasEarnedDraw = true;
			++draws;
		}
	};
	const SavedValue<MagicBox> MAGIC_BOX{"magicBox"};

	// The player's box. A new week closes its positions again, a new day resets what counts towards a draw.
	MagicBox BoxAt(const Account &account, double now)
	{
		MagicBox box = account.Read(MAGIC_BOX);
		if(int64_t week = ServerDay::WeekNumber(now); box.week != week) {
			if(box.week)
				box.drawnPositions.clear();
			box.week = week;
		}

		if(int64_t day = ServerDay::DayNumber(now); box.day != day) {
			// The draw of the last day may not have been counted yet.
			if(box.day)
				box.CountPurchases(account);
			box.day = day;
			box.couponsBefore = Cashier::BoughtCoupons(account);
			box.hasEarnedDraw = false;
		}

		box.CountPurchases(account);
		return box;
	}

	// The prizes of the message file, adjusted to the player: coins grow, and pieces of complete relics become lasers.
	Json PrizesOfPlayer(const Sandbox &server)
	{
		Json prizes = server.ExampleMessage("game_get_magicbox_rewards").At("result").At("res");
		for(int i = 0; i < prizes.Size(); ++i) {
			Json &reward = prizes[i]["reward"];
			const int itemId = Config::GetItemId(reward.At("name").ToText());
			if(itemId == CurrencyId::COINS)
				reward.Set("count", Economy::ScaledGift(server.account, reward.At("count").As<int64_t>()));
			if(ItemId::IsRelic(itemId))
				reward.Set("name", Account::NameOf(SpareItems::RelicOrLaser(server.account, itemId)));
		}

		return prizes;
	}

	int DrawPosition(const MagicBox &box)
	{
		int position = 0;
		do
			position = Random::Range(1, POSITIONS + 1);
		while(ranges::count(box.drawnPositions, position));
		return position;
	}
}

ANSWER("game_get_magicbox_info")
{
	if(!Timetable::IsOpen(account, Now(), "magicbox"))
		return Reply({{"res", Json::Object()}});

	const MagicBox box = BoxAt(account, Now());
	account.Write(MAGIC_BOX, box);
	Reply({{"res",
		{
			{"usedPositions", box.drawnPositions},
			{"isRoundEnd", int(box.IsEmpty())},
			{"slotTimes", box.draws},
			{"hasGotSlotTime", int(box.hasEarnedDraw)},
			{"dayLeftSeconds", ServerDay::SecondsLeft(Now())},
		}}});
}

ANSWER("game_get_magicbox_rewards") { Reply({{"res", PrizesOfPlayer(server)}}); }

ANSWER("game_magicbox_slot")
{
	MagicBox box = BoxAt(account, Now());
	if(box.draws < 1 || box.IsEmpty())
		return Refuse();
	const int position = DrawPosition(box);
	box.drawnPositions.push_back(position);
	--box.draws;
	account.Write(MAGIC_BOX, box);
	const Json prize = PrizesOfPlayer(server).At(position - 1).At("reward");
	account.AddRewards(prize);
	Reply({{"res", {{"pos", position}, {"isRoundEnd", int(box.IsEmpty())}, {"rewards", Json::Array({prize})}}}});
}

RED_DOT("magicbox", const Account &account, double now)
{
	const MagicBox box = BoxAt(account, now);
	return !box.IsEmpty() && box.draws > 0;
}
}

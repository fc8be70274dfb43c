#include "NewPlayer.h"
#include "client/core/ItemId.h"
#include "client/player/Me.h"
#include "sandbox/account/Account.h"
#include "sandbox/calendar/Timetable.h"
#include "sandbox/shared/Cashier.h"
#include "sandbox/shared/Levels.h"
#include "sandbox/shared/RedDots.h"
#include "sandbox/shared/Relics.h"
#include "sandbox/shared/SpareItems.h"

using namespace std;
using namespace Rivu;

struct FirstWeek : NewPlayer {};

TEST_F(FirstWeek, NoTaskAsksForGiftsBeforeTheyAreAllowed)
{
	constexpr const char *GIFT = R"("Id":"10")";
	Ask("daily_quest", "update");
	EXPECT_FALSE(Sends(GIFT));
	server->account.Write(Notes::DOLLARS_PAID, 600);
	Ask("daily_quest", "update");
	EXPECT_TRUE(Sends(GIFT));
}

TEST_F(FirstWeek, TheFirstDayHasBallsForThePinball)
{
	for(auto [day, balls] : {pair{1, R"("remain_count":3)"}, {2, R"("remain_count":0)"}, {3, R"("remain_count":3)"}}) {
		SetDay(day);
		Ask("game", "get_pinball_info");
		EXPECT_TRUE(Sends(balls)) << day;
	}
}

TEST_F(FirstWeek, AGameOfPinballCanBeEndedAfterMidnight)
{
	server->Ask("game", "get_pinball_path", {{"b_pos", 2}});
	for(const char *balls : {R"("remain_count":2)", R"("remain_count":2)", R"("remain_count":3)"}) {
		DiscardMessages();
		Ask("game", "get_pinball_info");
		EXPECT_TRUE(Sends(balls));
		Sandbox::SkipTime(DAY_SECONDS);
	}
}

// Otherwise the first day would last until the clock has caught up. Later days come back with the clock.
TEST_F(FirstWeek, AFirstVisitWhileTheClockStoodAheadDoesNotStretchTheFirstDay)
{
	constexpr double YEAR_SECONDS = 365 * DAY_SECONDS;
	auto come = [&](double later) {
		Sandbox::SkipTime(later);
		Ask("bind_user", "");
		return Timetable::PlayerDay(server->account, server->Now());
	};

	EXPECT_EQ(come(YEAR_SECONDS), 1);
	EXPECT_EQ(come(-YEAR_SECONDS), 1);
	EXPECT_EQ(come(DAY_SECONDS), 2);
	EXPECT_EQ(come(3 * DAY_SECONDS), 5);
	EXPECT_EQ(come(-YEAR_SECONDS), 1);
	EXPECT_EQ(come(YEAR_SECONDS), 5);
}

// Each new red dot needs an entry here, with the requests that it leads to.
TEST_F(FirstWeek, ARedDotLeadsToWhatCanBeTakenNow)
{
	struct Request {
		const char *cmd, *action;
		Json params = Json::Object();
	};
	const map<Text, vector<Request>> WAYS{
		{"captain", {{"activity_fish", "captain", {{"game", "die"}}}}},
		{"checkin", {{"month_checkin_fish", "checkin_new"}}},
		{"dbs_charge", {{"game", "dbs_get_reward_by_charge"}}},
		{"free_coin_lottery", {{"game", "get_free_coin_rewards", {{"type", 1}}}}},
		{"gift_store_", {{"game", "gift_store_free_get"}}},
		{"grow_up_fund", {{"game", "grow_up_fund_get_reward", {{"drawType", "2"}}}}},
		{"hydt_charge", {{"game", "second_anniversary_lottery_reward", {{"lottery_type", 1}}}}},
		{"magicbox", {{"game", "magicbox_slot"}, {"game", "get_magicbox_rewards"}}},
		{"message", {{"message", "receive", {{"msgid", 100}}}}},
		{"monopoly", {{"game", "monopoly_map"}}},
		{"pinball", {{"game", "get_pinball_path", {{"b_pos", 2}}}}},
		{"push_gift", {{"game", "get_push_gift_reward"}}},
	};

	set<Text> met;
	for(int day = 1; day <= 30; ++day) {
		Obj<Sandbox> fresh = New<Sandbox>();
		Account &account = fresh->account;
		account.ResetToFirstVisit();
		Timetable::SetDay(account, fresh->Now(), day);
		fresh->Ask("bind_user", "");

		for(const Json &dot : fresh->Feature<RedDots>().ToJson().Items()) {
			if(!dot.At("count").As<int>())
				continue;
			Text name = dot.At("name").ToText();
			auto requests = WAYS.find(name);
			ASSERT_NE(requests, WAYS.end()) << name << ", day " << day;

			map<Text, int64_t> before = account.ItemCounts();
			for(const Request &request : requests->second) {
				Json params = request.params.Clone();
				params.Set("gameId", FISH_GAME);
				fresh->Ask(request.cmd, request.action, params);
			}
			auto hasGrown = [&](const auto &item) { return item.second > before[item.first]; };
			EXPECT_TRUE(ranges::any_of(account.ItemCounts(), hasGrown)) << name << ", day " << day;
			met.insert(name);
		}
	}

	EXPECT_GT(met.size(), 8u);
}

TEST_F(FirstWeek, APieceOfARelicComesWhileItIsOfUse)
{
	constexpr int BELL = ItemId::RELIC_BELL, CARD = ItemId::LASER1;
	for(auto [level, pieces, next] : {tuple{0, 0, BELL}, {0, 3, BELL}, {0, 4, CARD}, {1, 2, BELL}, {1, 3, CARD}, {2, 0, CARD}}) {
		server->account.Write(Relics::LevelNote(BELL), level);
		server->account.Set(Account::RELIC_BELL, pieces);
		EXPECT_EQ(SpareItems::RelicOrLaser(server->account, BELL), next) << level << ", " << pieces;
	}
}

// The shop shows what it hands over.
TEST_F(FirstWeek, MoneyBuysMoreForWhoHasComeFar)
{
	constexpr const char *COINS = "QX28TEXC0006001";
	for(auto [level, coins] : {pair(10, 375'000), {110, 660'000}}) {
		LevelProgress progress = server->account.Read(Levels::PROGRESS);
		progress.level = level;
		server->account.Write(Levels::PROGRESS, progress);
		Ask("game", "prod_list");
		EXPECT_TRUE(Sends(("\"final_num\":" + to_string(coins)).c_str())) << level;
		EXPECT_EQ(server->Feature<Cashier>().FindGoods(COINS)->content.At(Account::COINS).As<int64_t>(), coins);
	}
}

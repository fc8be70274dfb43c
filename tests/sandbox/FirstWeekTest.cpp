#include "Achievements.h"
#include "Cashier.h"
#include "Config.h"
#include "DateTime.h"
#include "FeatureNotes.h"
#include "Files.h"
#include "Levels.h"
#include "MachineNumber.h"
#include "Mailbox.h"
#include "Me.h"
#include "RedDots.h"
#include "Season.h"
#include "SpareItems.h"
#include "Staging.h"
#include "TableServer.h"
#include "Time.h"
#include "Timetable.h"

using namespace std;
using namespace Rivu;

namespace {
// A new player, and a sandbox without a client.
struct FirstWeek : testing::Test {
	static constexpr double DAY_SECONDS = DateTime::DAY_SECONDS;

	FirstWeek()
	{
		Paths::SetPackaged(Paths::Root() + "content/");
		Config::Init();
		server->account.ResetToFirstVisit();
	}

	~FirstWeek() override { Sandbox::SetStartTime(opened); }

	void Ask(const char *cmd, const char *action)
	{
		server->OnRequest({{"cmd", cmd}, {"params", {{"action", action}, {"gameId", FISH_GAME}}}});
	}

	// Whether the server sends this text within so many seconds. Discards all other messages.
	bool Says(const char *what, double seconds = 0.2)
	{
		for(double end = Time::RealTime() + seconds; Time::RealTime() < end; server->Update())
			Time::Advance(0.1f);
		return exchange(heard, "").find(what) != Text::npos;
	}

	void DiscardMessages() { Says(""); }

	// Sends letters with the unclaimed rewards of past events, and returns all letters.
	Text MailUnclaimed()
	{
		Mailbox::WriteAllUncollected(*server);
		return server->account.Has(FeatureNotes::LETTERS) ? server->account.Read(FeatureNotes::LETTERS).Dump() : "";
	}

	const double opened = Sandbox::StartTime();
	Text heard;
	Obj<Sandbox> server = New<Sandbox>("", [this](Json message) { heard += message.Dump(); });
};
}

TEST_F(FirstWeek, WhoMayNotGiveAnythingAwayHasNoTaskForIt)
{
	constexpr const char *GIFT = R"("Id":"10")";
	Ask("daily_quest", "update");
	EXPECT_FALSE(Says(GIFT));
	server->account.Write(Notes::CAN_GIVE, 1);
	Ask("daily_quest", "update");
	EXPECT_TRUE(Says(GIFT));
}

TEST_F(FirstWeek, TheFirstDayHasBallsForThePinball)
{
	for(auto [day, balls] : {pair{1, R"("remain_count":3)"}, {2, R"("remain_count":0)"}, {3, R"("remain_count":3)"}}) {
		Timetable::SetDay(server->account, server->Now(), day);
		Ask("game", "get_pinball_info");
		EXPECT_TRUE(Says(balls)) << day;
	}
}

TEST_F(FirstWeek, AGameOfPinballCanBeEndedAfterMidnight)
{
	server->OnRequest({{"cmd", "game"}, {"params", {{"action", "get_pinball_path"}, {"b_pos", 2}}}});
	for(const char *balls : {R"("remain_count":2)", R"("remain_count":2)", R"("remain_count":3)"}) {
		DiscardMessages();
		Ask("game", "get_pinball_info");
		EXPECT_TRUE(Says(balls));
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
	const map<Text, vector<Json>> WAYS{
		{"captain", {{{"cmd", "activity_fish"}, {"params", {{"action", "captain"}, {"game", "die"}}}}}},
		{"checkin", {{{"cmd", "month_checkin_fish"}, {"params", {{"action", "checkin_new"}}}}}},
		{"dbs_charge", {{{"cmd", "game"}, {"params", {{"action", "dbs_get_reward_by_charge"}}}}}},
		{"free_coin_lottery", {{{"cmd", "game"}, {"params", {{"action", "get_free_coin_rewards"}, {"type", 1}}}}}},
		{"gift_store_", {{{"cmd", "game"}, {"params", {{"action", "gift_store_free_get"}}}}}},
		{"grow_up_fund", {{{"cmd", "game"}, {"params", {{"action", "grow_up_fund_get_reward"}, {"drawType", "2"}}}}}},
		{"hydt_charge", {{{"cmd", "game"}, {"params", {{"action", "second_anniversary_lottery_reward"}, {"lottery_type", 1}}}}}},
		{"magicbox",
			{{{"cmd", "game"}, {"params", {{"action", "magicbox_slot"}}}},
				{{"cmd", "game"}, {"params", {{"action", "get_magicbox_rewards"}}}}}},
		{"message", {{{"cmd", "message"}, {"params", {{"action", "receive"}, {"msgid", 100}}}}}},
		{"monopoly", {{{"cmd", "game"}, {"params", {{"action", "monopoly_map"}}}}}},
		{"pinball", {{{"cmd", "game"}, {"params", {{"action", "get_pinball_path"}, {"b_pos", 2}}}}}},
		{"push_gift", {{{"cmd", "game"}, {"params", {{"action", "get_push_gift_reward"}}}}}},
	};

	set<Text> met;
	for(int day = 1; day <= 30; ++day) {
		Obj<Sandbox> fresh = New<Sandbox>();
		Account &account = fresh->account;
		account.ResetToFirstVisit();
		Timetable::SetDay(account, fresh->Now(), day);
		fresh->OnRequest({{"cmd", "bind_user"}, {"params", Json::Object()}});

		for(const Json &dot : fresh->Feature<RedDots>().ToJson().Items()) {
			if(!dot.At("count").As<int>())
				continue;
			Text name = dot.At("name").ToText();
			auto way = WAYS.find(name);
			ASSERT_NE(way, WAYS.end()) << name << ", day " << day;
			map<Text, int64_t> before = account.ItemCounts();
			for(Json request : way->second) {
				Json params = request.At("params").Clone();
				params.Set("gameId", FISH_GAME);
				fresh->OnRequest({{"cmd", request.At("cmd")}, {"params", params}});
			}
			EXPECT_TRUE(ranges::any_of(account.ItemCounts(), [&](const auto &thing) { return thing.second > before[thing.first]; }))
				<< name << ", day " << day;
			met.insert(name);
		}
	}

	EXPECT_GT(met.size(), 8u);
}

TEST_F(FirstWeek, TheSameMonthOfAnotherYearHasACalendarOfItsOwn)
{
	Ask("month_checkin_fish", "checkin_new");
	Ask("month_checkin_fish", "update_new");
	EXPECT_TRUE(Says(R"("isCheckined":1,"days":1)"));
	Sandbox::SkipTime(366 * DAY_SECONDS);
	Ask("month_checkin_fish", "update_new");
	EXPECT_TRUE(Says(R"("isCheckined":0,"days":0)"));
}

TEST_F(FirstWeek, TheCalendarTellsOfPastDaysWhatTheyGave)
{
	constexpr const char *DIAMONDS = R"("count":[20,20,)";
	constexpr const char *CRYSTALS = R"("count":[20,10,)";
	Ask("month_checkin_fish", "update_new");
	EXPECT_TRUE(Says(DIAMONDS));
	Ask("month_checkin_fish", "checkin_new");
	server->account.Write(Notes::BEST_CANNON, CannonId::X10000);
	Ask("month_checkin_fish", "update_new");
	EXPECT_TRUE(Says(CRYSTALS)) << "who forges gets crystals from now on";
}

TEST_F(FirstWeek, APieceOfARelicComesWhileItIsOfUse)
{
	constexpr int BELL = ItemId::RELIC_BELL, CARD = ItemId::LASER1;
	for(auto [level, pieces, next] : {tuple{0, 0, BELL}, {0, 3, BELL}, {0, 4, CARD}, {1, 2, BELL}, {1, 3, CARD}, {2, 0, CARD}}) {
		server->account.Write(FeatureNotes::RelicLevel(BELL), level);
		server->account.Set(Account::RELIC_BELL, pieces);
		EXPECT_EQ(SpareItems::RelicOrLaser(server->account, BELL), next) << level << ", " << pieces;
	}
}

TEST_F(FirstWeek, ReliefThatWasLeftYesterdayComesOnce)
{
	server->account.Set(Account::COINS, 0);
	Ask("fish_benefits", "login");
	EXPECT_TRUE(Says("countdown"));
	Sandbox::SkipTime(DAY_SECONDS);
	Ask("fish_benefits", "login");
	EXPECT_TRUE(Says("yesterday_send"));
	EXPECT_EQ(server->account.Coins(), 5000);
	server->account.Set(Account::COINS, 0);
	Ask("fish_benefits", "login");
	EXPECT_FALSE(Says("yesterday_send"));
	EXPECT_EQ(server->account.Coins(), 0);
	server->account.Set(Account::COINS, 50'000'000);
	Sandbox::SkipTime(DAY_SECONDS);
	Ask("fish_benefits", "login");
	EXPECT_FALSE(Says("yesterday_send"));
}

// A spin costs more than a shot.
TEST_F(FirstWeek, ReliefComesToWhoCannotPayTheLowestStake)
{
	server->account.Set(Account::COINS, 500);
	Ask("fish_benefits", "login");
	EXPECT_FALSE(Says("countdown")) << "he has never seen a machine";
	server->OnRequest({{"cmd", "game"}, {"params", {{"action", "quick_start"}, {"gameId", MachineNumber::DRAGON_DRUM}}}});
	DiscardMessages();
	Ask("fish_benefits", "login");
	EXPECT_TRUE(Says("countdown"));
	Ask("game", "quick_start");
	EXPECT_FALSE(Says("countdown")) << "at a table they are fifty shots";
}

TEST_F(FirstWeek, GoalsOpenWithTheFirstOneAndThenTellOfIt)
{
	server->account.Write(Notes::CATCHES, 9);
	server->Feature<Achievements>().Begin();
	EXPECT_FALSE(Says("achievement_open", 3));
	server->account.Write(Notes::CATCHES, 10);
	EXPECT_TRUE(Says("achievement_open", 2));
	EXPECT_FALSE(Says("get_achievement_detail", 3)) << "one after the other";
	EXPECT_TRUE(Says("get_achievement_detail", 5));
	EXPECT_FALSE(Says("achievement_open", 5));
}

TEST_F(FirstWeek, EachHundredPointsOfGoalsBringARelic)
{
	server->account.Write(Notes::CATCHES, 10'000);
	server->account.Write(Notes::GOLDEN_CATCHES, 60);
	server->account.Write(Notes::ARMED_CATCHES, 30);
	server->account.Write(Notes::BOSS_CATCHES, 40);
	server->account.Write(Notes::BEST_CANNON, CannonId::X10000);
	for(int goal = 1; goal <= 28; ++goal) {
		server->OnRequest({{"cmd", "game"},
			{"params", {{"action", "get_achievement_reward"}, {"gameId", FISH_GAME}, {"achievement_id", goal}}}});
	}
	EXPECT_TRUE(Says(Account::RELIC_BASIN));
	EXPECT_EQ(server->account.Count(Account::RELIC_BASIN), 2);
	server->OnRequest({{"cmd", "game"}, {"params", {{"action", "get_achievement_info"}, {"main_id", 1}}}});
	EXPECT_TRUE(Says(R"("legend":[0,0,"",100,100,)")) << "nothing is left to collect, and the bar is full";
}

// The shop shows what it hands over.
TEST_F(FirstWeek, MoneyBuysMoreForWhoHasComeFar)
{
	constexpr const char *COINS = "QX28TEXC0006001";
	for(auto [level, coins] : {pair(10, 375'000), {110, 660'000}}) {
		LevelProgress progress = server->account.Read(Levels::PROGRESS);
		progress.user_level = level;
		server->account.Write(Levels::PROGRESS, progress);
		Ask("game", "prod_list");
		EXPECT_TRUE(Says(("\"final_num\":" + to_string(coins)).c_str())) << level;
		EXPECT_EQ(server->Feature<Cashier>().FindGoods(COINS)->content.At(Account::COINS).As<int64_t>(), coins);
	}
}

TEST_F(FirstWeek, TheBeastIsStillThereForWhoComesBack)
{
	// Well before the next half hour, when another hunt begins.
	constexpr double HALF_AN_HOUR = 1800;
	Time::Advance(HALF_AN_HOUR + 300 - fmod(server->Now(), HALF_AN_HOUR));
	Timetable::SetDay(server->account, server->Now(), 3);

	Ask("game", "quick_start");
	EXPECT_TRUE(Says("big_nian_start", 430)) << "soon after he has sat down";
	auto leave = [this] {
		Ask("table_call", "leave");
		Ask("fish_benefits", "login");
	};

	leave();
	Ask("game", "quick_start");
	EXPECT_TRUE(Says("bigNianInfo", 1));
	leave();
	EXPECT_FALSE(Says("big_nian_end", 100)) << "nobody in the lobby hears that it has gone";
	Ask("game", "quick_start");
	EXPECT_FALSE(Says("bigNianInfo", 1));
}

// Rewards that were reached but not collected come by mail.
TEST_F(FirstWeek, AnEventThatComesAgainBeginsAnew)
{
	constexpr int SIXTH = 6, BETWEEN = 22;
	Account &account = server->account;
	Timetable::SetDay(server->account, server->Now(), SIXTH);
	MailUnclaimed();
	Sandbox::SkipTime(DAY_SECONDS);
	MailUnclaimed();

	int64_t today = int64_t(server->Now() / DAY_SECONDS);
	account.Write(FeatureNotes::FESTIVAL, {{"taken", 7}, {"last", today}});
	account.Write(FeatureNotes::FEAST, {{"day", today}, {"earned", 55}, {"steps", "s1 s2 s3 s4 "}, {"today", Json::Object()}});
	account.Write(Notes::DOLLARS_PAID, 30);

	Sandbox::SkipTime(BETWEEN * DAY_SECONDS);
	Text letters = MailUnclaimed();
	EXPECT_NE(letters.find("100000"), Text::npos) << letters;
	EXPECT_NE(letters.find("gangzhu"), Text::npos) << letters;

	for(auto [cmd, action, fresh] : {tuple("game", "new_year_checkin_info", R"("taken":0,"isDue":true)"),
			{"activity_fish", "get_theme_info", R"("earned":0)"}, {"s_accumulate_charge", "get_info", R"("charge_sum":0)"}}) {
		Ask(cmd, action);
		EXPECT_TRUE(Says(fresh)) << action;
	}
}

// The first week crosses the end of a month, where the calendar begins anew.
TEST_F(FirstWeek, TheCalendarPaysWhatItHasShown)
{
	constexpr int FIRST_OF_MARCH = 20'513, A_WEEK = 7;
	Sandbox::SkipTime((FIRST_OF_MARCH + 0.5) * DAY_SECONDS - server->Now());
	Timetable::SetDay(server->account, server->Now(), 4);

	Json shown;
	server->receiver = [&](const Json &message) {
		if(message.At("cmd").ToText() == "month_checkin_fish")
			shown = message.At("result");
	};

	Ask("month_checkin_fish", "update_new");
	// Waits for the answer, too.
	DiscardMessages();
	EXPECT_EQ(shown.At("items").Size(), 30);

	for(int day = 0; day < A_WEEK; ++day, Sandbox::SkipTime(DAY_SECONDS)) {
		const Text thing = shown.At("items").At(day).At("kindId").ToText();
		const int64_t before = server->account.Count(thing);
		Ask("month_checkin_fish", "checkin_new");
		EXPECT_EQ(server->account.Count(thing) - before, shown.At("count").At(day).As<int64_t>()) << day << thing;
	}
}

// Items that the player collects on a holiday keep their kind afterwards.
TEST_F(FirstWeek, BellsStayBells)
{
	constexpr int LAST_DAY_OF_BELLS = 20'455;
	Timetable::SetDay(server->account, server->Now(), 100);
	Sandbox::SkipTime((LAST_DAY_OF_BELLS + 0.5) * DAY_SECONDS - server->Now());
	server->account.Write(Staging::CONTEST, "competition");
	server->account.Write(Staging::SEASON_SECONDS, int(DAY_SECONDS));
	Season::Settle(*server).AddItems({}, 120);
	EXPECT_EQ(Season::Settle(*server).SeasonInfo().At("type").As<int>(), SeasonRun::HOLIDAY_TYPE);
	Sandbox::SkipTime(2 * DAY_SECONDS);
	EXPECT_EQ(Season::Settle(*server).Result().At("finishType").As<int>(), SeasonRun::HOLIDAY_TYPE);
	EXPECT_EQ(Season::Settle(*server).Holiday(), Timetable::CHRISTMAS);
	Season::Settle(*server).ClaimRankReward();
	EXPECT_EQ(Season::Settle(*server).Holiday(), Timetable::NO_HOLIDAY);
	EXPECT_NE(Season::Settle(*server).SeasonInfo().At("type").As<int>(), SeasonRun::HOLIDAY_TYPE);
}

TEST_F(FirstWeek, MidnightPaysAllShellsThatWereFilled)
{
	int64_t midnight = int64_t(server->Now() / DAY_SECONDS + 1) * int64_t(DAY_SECONDS);
	server->account.Write(FeatureNotes::PEARLS,
		{{"end", midnight}, {"shell", 0}, {"count", 65}, {"bought", 0}, {"hasFree", 0}, {"offerEnd", 0}});
	Sandbox::SkipTime(DAY_SECONDS);
	Text letters = MailUnclaimed();
	for(const char *thing : {R"("name":"user:chip","count":10000)", R"("name":"item:13101","count":5)", R"("name":"item:13556","count":1)"})
		EXPECT_NE(letters.find(thing), Text::npos) << letters;
}

/*
 * Plays the lobby against a sandbox server, with the clock frozen at the start of a season, and
 * checks how the client follows the season's end, its result, reward and ranking. The client's
 * requests pass through Line, which notes them and can drop them. Messages reach the client as the
 * sandbox's answers or through NetCenter::Deliver, which hands over a booked message without a
 * request. After either, a test has to run the app before it looks at the windows.
 */
#include "sandbox/answers/season/Season.h"
#include "client/View.h"
#include "client/account/MailView.h"
#include "client/messages/GameDataMessage.h"
#include "client/models/HolidaySkinModel.h"
#include "client/net/LocalServer.h"
#include "client/net/NetCenter.h"
#include "client/season/Competitiondata.h"
#include "client/season/SeasonItemLook.h"
#include "client/ui/windows/Popup.h"
#include "engine/core/Clock.h"
#include "engine/core/DateTime.h"
#include "engine/system/Input.h"
#include "sandbox/Sandbox.h"
#include "tests/stage/Arrange.h"
#include "tests/stage/ScopedValue.h"
#include "tests/stage/Stage.h"

using namespace std;
using namespace Rivu;

namespace {
// A connection that can be dead, or lose the server's answers.
struct Line : LocalServer {
	// Noted before the connection is checked, so a request that gets lost is counted too.
	void OnRequest(const Json &request) override
	{
		requests.push_back(request.At("params").At("action").ToText());
		if(!isDead)
			server->OnRequest(request);
	}

	void Update() override { server->Update(); }
	auto Count(const Text &action) const { return ranges::count(requests, action); }

	Obj<Sandbox> server = New<Sandbox>();
	vector<Text> requests;
	bool isDead = false;
};
}

struct SeasonTest : testing::Test {
	void SetUp() override
	{
		stage.SkipFrames();

		const int64_t now = line->server->NowSeconds();
		Clock::Freeze(now * 1000);
		// Written before the lobby is entered, so the client meets a season in progress, version
		// 2, and a finished one, version 1, whose reward is still due.
		line->server->account.Write(Saved::SEASON,
			{
				.startTime = now,
				.endTime = now + DateTime::DAY_SECONDS,
				.run = {.version = 2},
				.lastRun = {.version = 1, .itemCount = 20},
				.isRankRewardDue = true,
			});

		NetCenter::UseLocalServer(line);
		stage.Enter("lobby");
		line->server->Ask("bind_user", "");
		App::Run(1);
	}

	// Goes straight to the sandbox, past Line, so it is not counted in requests and works while
	// the line is dead.
	void Ask(const char *action) { line->server->Ask("cmp_rank", action); }

	// The result of the last season, with which the lobby greets the player.
	void ShowResult()
	{
		Ask("competition_get_last_done_info");
		App::Run(1);
	}

	void Press(const Text &name)
	{
		// A missing button is passed over without a failure, so the tests have to check the effect
		// of the press.
		if(Ref<Node> button = FindByName(name))
			button->Get<Button>()->Press();
		App::Run(0.5f);
	}

	Stage stage;
	Obj<Line> line = New<Line>();
};

TEST_F(SeasonTest, ItsEndIsAskedForUntilTheServerHasSaidWhatComes)
{
	// The booked answer is changed to leave 2 seconds of the season. The changed res has to be put
	// back into result, which is what gets delivered.
	Json answer = line->server->BookMessage("cmp_rank_competition_get_base_info");
	Json res = answer.At("result").At("res");
	res.Set("leftSeconds", 2);
	Json result = answer.At("result");
	result.Set("res", res);
	NetCenter::Deliver({{"cmd", "cmp_rank"}, {"result", result}});
	App::Run(1);

	line->isDead = true;
	line->requests.clear();
	// The 2 seconds run out in this time and no answer comes, so the client has to ask again.
	App::Run(12);
	EXPECT_GE(line->Count("competition_get_base_info"), 2);
	line->isDead = false;

	App::Run(6);
	EXPECT_EQ(Competitiondata::season().seasonVersion, 2);

	line->requests.clear();
	App::Run(12);
	EXPECT_EQ(line->Count("competition_get_base_info"), 0);
}

TEST_F(SeasonTest, AResultWaitsForOtherWindows)
{
	Ref<Node> other = Popup::Show("ui_lobby", "help");
	ASSERT_TRUE(other);
	ShowResult();
	EXPECT_FALSE(Popup::IsOpen("finish"));
	Destroy(other);
	App::Run(1);
	EXPECT_TRUE(Popup::IsOpen("finish"));
}

TEST_F(SeasonTest, ARewardIsPaidOnceAndItsWindowClosesAlsoWhenTheAnswerWasLost)
{
	constexpr float TIMEOUT_SECONDS = 16;
	ShowResult();
	App::Run(1);
	Press("getRewardBtn");
	ASSERT_TRUE(Popup::IsOpen("get_reward"));

	line->requests.clear();
	// The client's connection is swapped for one that drops what the server sends, so the reward
	// is paid but the client does not hear of it. The old one is kept to be put back.
	const ClientLine::Connection connection = line->server->line.Connect({.receive = [](const Json &) {}});
	const int64_t before = line->server->account.Coins();
	for(int tap = 0; tap < 2; ++tap)
		Press("btnCollect");
	// The second tap sends nothing while the first request is unanswered.
	EXPECT_EQ(line->Count("competition_get_last_rank_reward"), 1);
	const int64_t paid = line->server->account.Coins();
	EXPECT_GT(paid, before);

	line->server->line.Connect(connection);
	App::Run(TIMEOUT_SECONDS);
	EXPECT_TRUE(Popup::IsOpen("get_reward"));
	Press("btnCollect");
	App::Run(1);
	EXPECT_FALSE(Popup::IsOpen("get_reward")) << "there is nothing more to have";
	EXPECT_EQ(line->server->account.Coins(), paid);
}

TEST_F(SeasonTest, TheBackKeyLeadsFromTheResultToTheReward)
{
	ShowResult();
	ASSERT_TRUE(Popup::IsOpen("finish"));
	Input::PressBack();
	App::Run(0.5f);
	EXPECT_FALSE(Popup::IsOpen("finish"));
	EXPECT_TRUE(Popup::IsOpen("get_reward"));
}

TEST_F(SeasonTest, NewOnesForgetTheLast)
{
	Arrange(Competitiondata::ranking).oldRank = 12;
	Arrange(Competitiondata::ranking).claimedRewards = 5;
	Ask("competition_get_base_info");
	App::Run(0.5f);

	// The sandbox's season is taken first, so that the booked message, which has another version,
	// comes as a change of season.
	const int version = Competitiondata::season().seasonVersion;
	NetCenter::Deliver(line->server->BookMessage("cmp_rank_competition_get_base_info"));
	EXPECT_NE(Competitiondata::season().seasonVersion, version);
	EXPECT_EQ(Competitiondata::ranking().oldRank, 0);
	EXPECT_FALSE(Competitiondata::CanShowRankAnim());
}

TEST_F(SeasonTest, ItemsCountWhereverThePlayerIs)
{
	Ask("competition_get_base_info");
	App::Run(0.5f);
	stage.Enter("none");
	const int collected = Competitiondata::season().curCnt;
	NetCenter::Deliver(line->server->BookMessage("cmp_rank_competition_drop_info"));
	EXPECT_EQ(Competitiondata::season().curCnt, collected + 4);
}

TEST_F(SeasonTest, TheRankingOpensOnceForAPlayerWhoseNewItemsLeadIntoIt)
{
	auto deliver = [&](const char *message) {
		NetCenter::Deliver(line->server->BookMessage(message));
		App::Run(1);
	};
	deliver("cmp_rank_competition_get_base_info");
	EXPECT_FALSE(Popup::IsOpen("rank")) << "nothing new";

	// From here the client's own requests go unanswered, so it has only the delivered messages to
	// go by.
	line->isDead = true;
	deliver("cmp_rank_competition_drop_info");
	deliver("cmp_rank_competition_get_base_info");
	ASSERT_TRUE(Popup::IsOpen("rank"));

	Input::PressBack();
	App::Run(1);
	deliver("cmp_rank_competition_drop_info");
	deliver("cmp_rank_competition_get_base_info");
	EXPECT_FALSE(Popup::IsOpen("rank"));
}

TEST_F(SeasonTest, HolidaysHaveThingsOfTheirOwn)
{
	ScopedValue holidayNow(Arrange(HolidaySkinModel::holiday), Holiday::NONE);
	// The order matters: 3 follows 1 to show that the pearl's usual picture returns after the
	// pumpkin, and 2 comes last because the mail below expects the wording of that holiday.
	for(auto [holiday, picture] : {pair("0", "icon-pearl"), pair("1", "pumpkin"), pair("3", "icon-pearl"), pair("2", "snow-bell")}) {
		GameData data;
		data.gdata.fruit_match_show = holiday;
		HolidaySkinModel::Apply(data);
		EXPECT_EQ(SeasonItemLook::Icon(SeasonItem::PEARL), picture);
		EXPECT_EQ(SeasonItemLook::Icon(SeasonItem::TOMATO), "season-tomato");
	}
	Text mail = "最强王者活动已结束，我们已将您未兑换的珍珠转化为等额金币，请您查收";
	EXPECT_EQ(MailView::TranslateMail(mail), Config::Str(mail + "_christmas"));
}

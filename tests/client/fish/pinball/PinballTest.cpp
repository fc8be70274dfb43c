/*
 * Plays the pinball game against the sandbox server and checks that the wallet and the board agree
 * with it in the end, whatever the answers look like. Drop hands the client a made-up answer for
 * one ball, and ExpectAllIsWell waits for the landing and compares the coins. Other tests take
 * real turns through OnBtnTab, or deliver only the answer that opens the game. The last two look
 * at resuming a game and at the queue of windows in the lobby.
 */
#include "client/View.h"
#include "client/fish/pinball/Ballinko.h"
#include "client/fish/pinball/BallinkoMain.h"
#include "client/fish/pinball/BallinkoMessages.h"
#include "client/fish/pinball/BallinkoRewards.h"
#include "client/net/CommonSender.h"
#include "client/net/NetCenter.h"
#include "client/ui/notices/PopUpQueue.h"
#include "client/wallet/HandlerPlayerProperty.h"
#include "engine/core/Encodings.h"
#include "sandbox/Sandbox.h"
#include "sandbox/answers/pinball/PinballFall.h"
#include "tests/stage/Stage.h"

using namespace std;
using namespace Rivu;

struct PinballTest : testing::Test {
	static constexpr int64_t WON = 700;

	void SetUp() override
	{
		stage.SkipFrames();
		// The balls must be in the account before the game is asked for, since a game without
		// balls may not open.
		server->account.Write(Saved::BOUGHT_BALLS, 5);
		stage.Enter("lobby", server);
		App::Run(1);
		NetSender::RequestProPinball();
		App::Run(2);
		board = FindAny<BallinkoPro>();
		ASSERT_TRUE(board);
	}

	// The server pays, and sends the record of the ball's fall.
	void Drop(const Text &path, Json extraBalls = Json())
	{
		server->account.Add(CurrencyId::COINS, WON);
		total += WON;
		Json result{{"action", "get_pinball_v1_path"}, {"code", 0}, {"b_pos", 2}, {"s_pos", 5}, {"remain_count", 4}, {"chip_count", WON},
			{"total_chip_count", total}, {"path", path}};
		if(extraBalls)
			result.Set("reward_c", extraBalls);
		NetCenter::Deliver({{"cmd", "game"}, {"result", result}});
	}

	// The arrow appears when the ball has landed and the next one can be dropped.
	void ExpectAllIsWell(const char *what)
	{
		for(int i = 0; i < 300 && !board->arrow->IsActive(); ++i)
			App::Run(0.1f);
		// Coins that a damaged record promises in excess disappear with the next correction of the wallet.
		App::Run(11);
		EXPECT_EQ(HandlerPlayerProperty::gold(), server->account.Coins()) << what;
		EXPECT_TRUE(board->arrow->IsActive()) << what;
		// The one child left is the ball itself; extra balls must have been removed.
		EXPECT_EQ(board->ball->Parent()->ChildCount(), 1) << what << " leaves a ball";
	}

	Stage stage;
	Obj<Sandbox> server = New<Sandbox>();
	Ref<BallinkoPro> board;
	int64_t total = 0;
};

TEST_F(PinballTest, AnyRecordPaysWhatTheServerSaidAndEndsWithTheNextTurn)
{
	const Text whole = PinballFall(2, PinballFall::Board::GOLDEN).Record();
	Text longer = whole;
	Text wild = whole;
	// A record with too many places, and one with a peg that does not exist.
	longer.replace(longer.size() / 2, 4, "\x7F\x7F\x7F\x7F");
	wild.replace(44, 4, "\x7F\x7F\x7F\x7F");

	const pair<const char *, Text> RECORDS[] = {
		{"whole", Encodings::Base64(whole)},
		{"half of it", Encodings::Base64(whole.substr(0, whole.size() / 2))},
		{"only its head", Encodings::Base64(whole.substr(0, 30))},
		{"nothing", ""},
		{"no Base64", "?!"},
		{"a wrong place", Encodings::Base64(longer)},
		{"a wrong peg", Encodings::Base64(wild)},
	};

	for(const auto &[what, path] : RECORDS) {
		Drop(path);
		App::Run(0.5f);
		EXPECT_FALSE(board->arrow->IsActive()) << what;
		// Half a second after the drop the ball is still falling. The wallet must lag behind the
		// server by the 700 coins, or it would give away the result.
		EXPECT_EQ(HandlerPlayerProperty::gold(), server->account.Coins() - WON) << what << " tells too early";
		ExpectAllIsWell(what);
	}
}

TEST_F(PinballTest, DamagedExtraBallsCostNothing)
{
	const Text path = Encodings::Base64(PinballFall(0, PinballFall::Board::GOLDEN).Record());
	// The lists are equally long, but only the first ball is sound. The second has no path and a
	// place of 99, the third an unreadable path and a negative place.
	const Json wrongPlaces{
		{"path_data_list", Json::Array({path, "", "?!"})},
		{"chip_count_list", Json::Array({100, 200, 300})},
		{"pos_pair_list", Json::Array({Json::Array({0, 1}), Json::Array({2, 99}), Json::Array({-4, 3})})},
	};

	// Here the second ball has a path but neither an amount nor a pair of places, so an index
	// taken from one list doesn't fit the others.
	const Json shortLists{
		{"path_data_list", Json::Array({path, path})},
		{"chip_count_list", Json::Array({100})},
		{"pos_pair_list", Json::Array({Json::Array({0, 1}), Json::Array()})},
	};

	for(const Json &extraBalls : {wrongPlaces, shortLists, Json::Object(), Json("no list")}) {
		Drop(path, extraBalls);
		// Drop pays only the 700 coins of the main ball. Amounts promised for extra balls, such as
		// 100 or 200, must not remain in the client's wallet.
		ExpectAllIsWell(extraBalls.Dump().c_str());
	}
}

TEST_F(PinballTest, ARefusalAllowsAnotherTryAndARepeatedAnswerCountsOnce)
{
	// There is no place 9, so the turn is refused. The arrow goes at once and must come back, or
	// the player could not try again.
	board->OnBtnTab(9);
	EXPECT_FALSE(board->arrow->IsActive());
	App::Run(0.3f);
	EXPECT_TRUE(board->arrow->IsActive());

	// From here on each answer arrives twice.
	server->line.SetEcho(true);
	int64_t before = server->account.Coins();
	board->OnBtnTab(2);
	ExpectAllIsWell("twice told");
	EXPECT_GT(server->account.Coins(), before);
	// Of five balls four are left: the refused try has cost none and the doubled answer only one.
	EXPECT_EQ(board->textBall->text, "4");

	for(int hits : {1, 0}) {
		board->ballinkoBall1->ShowPro(hits, 0.1f);
		App::Run(0.3f);
		EXPECT_EQ(board->ballinkoBall1->fill->fillAmount > 0, hits > 0);
		EXPECT_EQ(board->ballinkoBall1->proTips.At(0)->sprite, hits ? "pinball-lamp-on" : "pinball-lamp");
	}
}

TEST_F(PinballTest, WhoComesBackIsToldWhatHeHasWonSince)
{
	// This win comes before the game is closed and must not appear in the sum at the end.
	board->OnBtnTab(2);
	ExpectAllIsWell("the first ball");
	Destroy(FindByName("ballinko_heat_pro"));
	App::Run(1);
	NetSender::RequestProPinball();
	App::Run(2);
	board = FindAny<BallinkoPro>();
	ASSERT_TRUE(board);

	// Taken only after the game has been opened again, so the difference covers just the turns
	// since the return.
	const int64_t before = server->account.Coins();
	Ref<BallinkoProReward> told;
	for(int i = 0; i < 1000 && !told; ++i) {
		// Taps every tenth of a second, also while a ball is falling, until the reward is told or
		// the tries run out.
		board->OnBtnTab(4);
		App::Run(0.1f);
		told = FindAny<BallinkoProReward>();
	}
	ASSERT_TRUE(told);
	App::Run(2);
	EXPECT_EQ(told->textChip->Amount(), server->account.Coins() - before);
}

TEST_F(PinballTest, OnlyAResumedGameWithoutBallsOffersGoldenOnes)
{
	// The second 3 shows that the offer made in the round without balls does not linger.
	for(int balls : {3, 0, 3}) {
		Destroy(FindByName("ballinko_heat_pro"));
		App::Run(1);
		// Must come before the answer, which uses up this mark.
		Ballinko::KeepForReconnect();
		NetCenter::Deliver({{"cmd", "game"},
			{"result",
				{{"action", "get_pinball_v1_info"}, {"code", 0}, {"isReconnect", true}, {"remain_count", balls}, {"game_type", 0}}}});
		EXPECT_FALSE(Ballinko::isSocketReconnect()) << "the answer has come: there is nothing more to resume";
		App::Run(2);
		EXPECT_TRUE(FindByName("ballinko_heat_pro")) << balls;
		EXPECT_EQ(bool(FindByName("ballinko_tip")), !balls);
	}
}

TEST_F(PinballTest, AGameWithoutBallsDoesNotHoldUpTheLobby)
{
	// The lobby may open the paid game once more, since it was not played to its end.
	App::Run(6);
	while(const Ref<Node> game = FindByName("ballinko_heat_pro")) {
		Destroy(game);
		// Lets the node disappear before the next search, and gives the lobby the chance to open
		// the game again.
		App::Run(0.1f);
	}
	for(BallinkoInfo::GameType type : {BallinkoInfo::FREE, BallinkoInfo::PAID}) {
		bool isNextOpen = false;
		// The request sends nothing and only holds the queue, so the offer behind it can open only
		// when the answer below arrives.
		PopUpQueue::AddRequest(PopUpQueue::ARRIVAL, [] {});
		PopUpQueue::Add(PopUpQueue::OFFER, [&] { isNextOpen = true; });
		App::Run(1);
		EXPECT_FALSE(isNextOpen) << "the answer may open a window";
		NetCenter::Deliver({{"cmd", "game"},
			{"result", {{"action", "get_pinball_info"}, {"code", 0}, {"remain_count", 0}, {"game_type", int(type)}}}});
		App::Run(1);
		// An answer with no balls opens no game, but it still has to release the queue, for the
		// free game as well as the paid one.
		EXPECT_TRUE(isNextOpen) << type;
	}
}

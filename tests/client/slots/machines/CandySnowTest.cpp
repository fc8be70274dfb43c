/*
 * Checks the Christmas machine: its candies, its free games after a return, and its reels full of
 * wilds. Most tests play through SlotsPlayer, which drives the client against a sandbox server;
 * where an exact answer matters, the test delivers it through NetCenter itself. ProduceCandyRes is
 * also called directly, many times, because its results are random. SlotsModel is shared, so each
 * test resets it at the end.
 */
#include "client/View.h"
#include "client/net/NetCenter.h"
#include "client/slots/games/ReelSymbol.h"
#include "client/slots/machines/candy_snow/ChristmasCandyEffectMgr.h"
#include "client/slots/machines/candy_snow/ChristmasModel.h"
#include "client/slots/reels/SlotsController.h"
#include "client/ui/widgets/CountUpLabel.h"
#include "sandbox/shared/MachineNumber.h"
#include "tests/stage/SlotsPlayer.h"

using namespace std;
using namespace NS_SLOTS;
using namespace NS_CHRISTMAS;

struct CandySnowTest : testing::Test {
	void TearDown() override { SlotsModel::Inst().Reset(); }

	static vector<int> ShownCandies()
	{
		vector<int> shown;
		// Hidden candies are included and count as 0, so the list has an entry for every place.
		// The number begins after the first character of the label.
		for(Ref<ChristmasCandySymbol> candy : FindByName("candies")->FindAll<ChristmasCandySymbol>(WITH_HIDDEN))
			shown.push_back(candy->node->IsActive() ? stoi(candy->Text_multiply->text.substr(1)) : 0);
		return shown;
	}
};

TEST_F(CandySnowTest, CandiesAreDecorationAndWinNothing)
{
	SlotsPlayer player("Christmas");
	player.Spin();
	ASSERT_TRUE(player.PlayUntilReady(0.1f));
	int count = int(ranges::count_if(ShownCandies(), [](int candy) { return candy > 0; }));
	EXPECT_TRUE(count >= 5 && count <= 8) << count;

	// Candies pay nothing, whatever the server's answer contains or lacks.
	player.server->SetBehaviour(SlotsServer::IGNORES);
	player.Spin();
	const Json result{
		{"action", "spin"},
		{"gameId", MachineNumber::CANDY_SNOW},
		{"item_list", Json(Json::Array({1001}))},
		{"bubble_wins", 500},
	};
	// The server ignores this spin, so this is the only answer the client gets. It has bubble_wins
	// but no win_chip or total_win, and the shown win must stay 0.
	NetCenter::Deliver({{"cmd", "table_call"}, {"result", result}});
	ASSERT_TRUE(player.PlayUntilReady(0.1f));
	EXPECT_EQ(FindByName("Text_totalWin")->Get<CountUpLabel>()->Amount(), 0);
}

TEST_F(CandySnowTest, AFreeGameThatWasOverWhenThePlayerLeftIsOnlyShown)
{
	SlotsPlayer player("Christmas");
	Json info = player.server->Machine().StateAnswer();
	// The fields are laid over a complete state answer: none of eight free games is left, but 700
	// chips were won.
	for(const auto &[name, value] :
		Json{{"gameId", MachineNumber::CANDY_SNOW}, {"win_chip", 700}, {"free_game_info", {{"count", 0}, {"fg_count_total", 8}}}}.Members())
		info.Set(name, value);
	NetCenter::Deliver({{"cmd", "table_call"}, {"result", info}});
	// The client first enters the free game to show its win, and goes back to the normal game
	// without a spin.
	EXPECT_EQ(SlotsModel::Inst().GetGameType(), FREE_GAME);
	ASSERT_TRUE(player.PlayUntilReady(0.1f));
	EXPECT_EQ(SlotsModel::Inst().GetGameType(), NORMAL_GAME);
	EXPECT_EQ(player.Totals().spins, 0) << "nobody spins for money by himself";
}

TEST_F(CandySnowTest, CandiesHangInTwelvePlacesAndMoreOfThemInAFreeGame)
{
	for(auto [type, least, most] : {tuple(NORMAL_GAME, 5, 8), tuple(FREE_GAME, 9, 12)}) {
		SlotsModel::Inst().SetGameType(type);
		set<int> counts, values;
		// The number of candies is random; 400 draws make it practically certain that both the
		// least and the most turn up.
		for(int i = 0; i < 400; ++i) {
			vector<int> res = ChristmasCandyEffectMgr::ProduceCandyRes();
			ASSERT_EQ(res.size(), 12u);
			counts.insert(int(ranges::count_if(res, [](int candy) { return candy > 0; })));
			values.insert(res.begin(), res.end());
		}

		// A set is ordered, so its first and last elements are the smallest and largest count.
		// This checks that both ends are reached as well as kept.
		EXPECT_EQ(*counts.begin(), least);
		EXPECT_EQ(*counts.rbegin(), most);
		EXPECT_FALSE(values.contains(25));
	}
}

TEST_F(CandySnowTest, AReelFullOfWildsStaysUntilTheFreeGamesAreOver)
{
	SlotsPlayer player("Christmas");
	const SlotsController &reels = *FindByName("reels")->Get<SlotsController>();
	auto isWild = [&](int reel) {
		constexpr int WILD = 1101;
		return ranges::all_of(reels.GetSlotViewSymbols<ReelSymbol>(reel), [](Ref<ReelSymbol> symbol) { return symbol->Code() == WILD; });
	};

	for(int i = 0; i < 4; ++i) {
		ASSERT_TRUE(SlotsPlayer::Spin());
		App::Run(0.2f);
		// Once a feature has begun the spin is not played to its end, because the loop below has
		// to watch the free games from their start.
		if(!player.Totals().features)
			ASSERT_TRUE(player.PlayUntilReady(0.1f));
	}

	int lockedFrames = 0;
	// At most 2000 frames of a tenth of a second; the loop ends earlier when the player can bet
	// again, which means that the free games are over.
	for(float time = 0; time < 200 && !SlotsModel::Inst().CanBet(); time += 0.1f) {
		player.PressAll();
		App::RunFrame(0.1f);
		if(reels.IsLocked(0)) {
			++lockedFrames;
			ASSERT_TRUE(isWild(0));
		}
	}

	// More than 50 frames are over five seconds; without this the check inside the loop could pass
	// by never running.
	EXPECT_GT(lockedFrames, 50);
	ASSERT_TRUE(player.PlayUntilReady(0.1f));
	ASSERT_TRUE(SlotsPlayer::Spin());
	EXPECT_FALSE(reels.IsLocked(0)) << "for money all turn";
	ASSERT_TRUE(player.PlayUntilReady(0.1f));
}

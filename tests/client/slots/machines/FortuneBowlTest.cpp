/*
 * Plays the Viro machine with a simulated player and compares what its choice, bonus game and free
 * games show with what the model and the server hold. The fixture starts in the machine, and the
 * tests spin until the choice appears, which leads into one of the two games. PlayAndCheck then
 * drives that game frame by frame and hands control to the test's own check before each spin.
 * Fixture and game code share the same model singletons, so the checks read live state.
 */
#include "client/View.h"
#include "client/slots/framework/SlotsUtils.h"
#include "client/slots/machines/fortune_bowl/ViroBonusGame.h"
#include "client/slots/machines/fortune_bowl/ViroFreeGame.h"
#include "client/slots/machines/fortune_bowl/ViroModel.h"
#include "client/slots/machines/fortune_bowl/ViroNormalGame.h"
#include "client/slots/ways/FortuneGame.h"
#include "sandbox/account/TestSettings.h"
#include "tests/stage/SlotsPlayer.h"

using namespace std;
using namespace NS_SLOTS;

struct FortuneBowlTest : testing::Test {
	// Waits until that choice can be pressed.
	bool Choose(const Text &choice)
	{
		return player.WaitUntil([&] { return player.Press(choice); });
	}

	// Plays that game, and calls `check` whenever its next spin can begin. Returns how often that was.
	int PlayAndCheck(SLOTS_GAME_TYPES game, const function<void()> &check)
	{
		int checks = 0;
		bool wasReady = false, hasBegun = false;

		// Ends when the model leaves the game again. If that never happens, 1500 frames of 0.1 s
		// stop it after 150 seconds of game time.
		for(int i = 0; i < 1500 && !(hasBegun && model.GetGameType() != game); ++i, App::RunFrame(0.1f)) {
			// Stays true once set, so the time before the game neither ends the loop nor counts as
			// a spin.
			hasBegun |= model.GetGameType() == game;
			const bool isReady = hasBegun && model.GetGameStatus() == READY;
			// Only the change to READY counts: five READY frames in a row give one check. It comes
			// before PressAll, which may start the next spin.
			if(isReady && !wasReady) {
				check();
				++checks;
			}
			wasReady = isReady;
			player.PressAll();
			if(i % 7 == 0)
				player.Press("Btn_stop");
		}
		return checks;
	}

	SlotsPlayer player{"Viro"};
	SlotsModel &model = SlotsModel::Inst();
	ViroModel &machine = ViroModel::Inst();
};

TEST_F(FortuneBowlTest, PursesHoldWhatTheServerHasCounted)
{
	for(int i = 0; i < 3; ++i) {
		ASSERT_TRUE(player.Spin());
		// The third spin brings the choice, which the test wants to press itself, so it is not
		// played to its end here.
		ASSERT_TRUE(i == 2 || player.PlayUntilReady(0.1f));
	}
	// A refused choice can be made again.
	player.server->SetBehaviour(SlotsServer::REFUSES);
	ASSERT_TRUE(Choose("choice1"));
	// Lets the refusal arrive while the server still refuses.
	App::Run(1);
	player.server->SetBehaviour(SlotsServer::NORMAL);
	ASSERT_TRUE(Choose("choice1"));

	int spins = PlayAndCheck(BONUS_GAME, [&] {
		Ref<SlotsController> reels = FindByName("BonusGame")->Get<ViroBonusGame>()->cellReels;
		for(int reel = 0; reel < reels->ColumnCount(); ++reel) {
			// Each cell has a reel of its own: reel 7 is compared with ResultSymbol(2, 1).
			if(MachineModel::CellView purse = machine.ResultSymbol(reel / 3, reel % 3); ViroModel::IsScatterNumber(purse.code)) {
				Ref<ReelSymbol> shown = reels->GetSlotViewSymbol<ReelSymbol>(reel, 0);
				EXPECT_EQ(shown->Code(), purse.code) << reel;
				EXPECT_EQ(shown->Art()->Find("worth")->Get<LabelBase>()->text, SlotsUtils::FormatNum(purse.number)) << reel;
			}
		}
	});

	// PlayAndCheck also returns if the game never came, so only this count proves that the checks
	// ran.
	EXPECT_EQ(spins, 4);
	ASSERT_TRUE(player.PlayUntilReady(0.1f));
	EXPECT_EQ(SlotsPlayer::ShownCoins(), player.Coins());
}

// Without a winning line, the bowl is told to burst as soon as the ingots are thrown.
TEST_F(FortuneBowlTest, TheLastIngotsMakeTheBowlBurst)
{
	Ref<ViroNormalGame> game = FindAny<ViroNormalGame>();
	ASSERT_TRUE(game);
	game->PlayFlyYuanBaoAnim();
	game->OnEventTriggerFortuneGame();
	App::Run(0.4f);
	EXPECT_FALSE(game->jbp_anim->Current().Is("3luoxia"));
	App::Run(0.8f);
	EXPECT_TRUE(game->jbp_anim->Current().Is("3luoxia"));
}

TEST_F(FortuneBowlTest, AutomaticPlayWaitsForTheChoice)
{
	for(int i = 0; i < 2; ++i) {
		ASSERT_TRUE(player.Spin());
		ASSERT_TRUE(player.PlayUntilReady(0.1f));
	}

	model.BeginAutoSpins(10);
	ASSERT_TRUE(player.Spin());
	// Nobody presses anything for 40 seconds. Autoplay may neither choose nor spin past the
	// choice, so all ten spins are left.
	App::Run(40, 0.1f);
	EXPECT_EQ(model.AutoSpinsLeft(), 10);
	EXPECT_TRUE(Choose("choice1"));
	model.EndAutoSpins();
	ASSERT_TRUE(player.PlayUntilReady(0.1f));
	EXPECT_EQ(SlotsPlayer::ShownCoins(), player.Coins());
}

TEST_F(FortuneBowlTest, GreenPursesAddWhatTheRedOnesHad)
{
	player.sandbox->account.Write(TestSettings::TOUR, "other");
	player.ReplaceServer();
	ASSERT_TRUE(player.Spin());
	ASSERT_TRUE(Choose("choice2"));

	int greens = 0;
	int spins = PlayAndCheck(FREE_GAME, [&] {
		Ref<ViroFreeGame> game = FindByName("FreeGame")->Get<ViroFreeGame>();
		EXPECT_GT(machine.fg_basic_score(), 0);
		EXPECT_EQ(game->label1->Amount(), machine.fg_basic_score());
		// A running total, to which nothing is added before the first free game. With a basic
		// score of 500, two greens and then one more make label2 show 1000 and then 1500.
		greens += !model.IsBeforeFreeGames() ? machine.CountSymbols(ViroDefine::SYMBOL_SCATTER_GREEN) : 0;
		EXPECT_EQ(game->label2->Amount(), greens * machine.fg_basic_score());
	});

	EXPECT_EQ(spins, 8);
	ASSERT_TRUE(player.PlayUntilReady(0.1f));
	EXPECT_EQ(SlotsPlayer::ShownCoins(), player.Coins());
}

TEST(FortuneGame, UnknownCodesOfAServerAreNoJackpots)
{
	EXPECT_EQ(FortuneSymbol::JackpotOf(103), Jackpot::MAJOR);
	for(int code : {0, 100, 105, INT_MIN, INT_MAX})
		EXPECT_FALSE(FortuneSymbol::JackpotOf(code)) << code;
}

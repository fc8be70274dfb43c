/*
 * Puts each machine that the sandbox lists through the same tests, with the name of the machine as
 * their parameter. A SlotsPlayer enters the machine and plays it, while the tests vary the frame
 * time, the moment of a press, the server's behaviour and the choices taken. Whether a feature is
 * still open is asked of the server, and whether the player has seen all of it is told by
 * comparing the shown coins with the account. Two tests also read the log, and one compares the
 * pay table with the rules.
 */
#include "sandbox/slots/Machines.h"
#include "client/View.h"
#include "client/slots/framework/SceneSlotsLoading.h"
#include "client/slots/framework/SlotsActionMgr.h"
#include "client/slots/framework/SlotsModel.h"
#include "client/slots/framework/SlotsWinActionsHandler.h"
#include "client/slots/games/SlotsPayTable.h"
#include "client/slots/messages/Slots.h"
#include "client/sound/ZWAudio.h"
#include "client/ui/windows/Popup.h"
#include "engine/system/Input.h"
#include "sandbox/account/TestSettings.h"
#include "tests/stage/SlotsPlayer.h"

using namespace std;
using namespace Rivu;

// Every machine of the sandbox: the player can always go on, and the coins are right.
struct AnyMachine : testing::TestWithParam<Text> {};

TEST_P(AnyMachine, PlaysItsTourAndPaysWhatItShows)
{
	{
		SlotsPlayer player(GetParam());
		for(int i = 0; i < 16; ++i) {
			SCOPED_TRACE(testing::Message() << "spin " << i);
			float frame = i % 4 ? 0.1f : 0.33f;
			ASSERT_TRUE(SlotsPlayer::Spin());
			// Btn_stop comes 0 to 1.6 seconds after the spin began, at another moment for each of
			// nine spins in a row.
			App::Run(0.2f * float(i % 9), frame);
			SlotsPlayer::Press("Btn_stop");
			ASSERT_TRUE(player.PlayUntilReady(frame)) << "the machine stands still";
			EXPECT_EQ(SlotsPlayer::ShownCoins(), player.Coins());
			EXPECT_TRUE(NS_SLOTS::ZWAudio::Inst().node->Get<AudioSource>()->IsPlaying()) << "the music has not come back after a fanfare";
		}
	}

	// The player is gone by now, so whatever was logged while it was taken down is read as well.
	for(const Text &line : Log::TakeLines()) {
		EXPECT_FALSE(Log::IsError(line) || line.find("no sound") != Text::npos || line.find("Load Audio Failed") != Text::npos) << line;
	}
}

TEST_P(AnyMachine, TakesATapAtEachMomentOfAGreatWin)
{
	{
		constexpr float SHOW_SECONDS = 7;
		// An eighth is exact in binary, so the 28 moments from 0 to 6.75 seconds are met without
		// rounding.
		constexpr float FRAME_SECONDS = 0.125f;
		SlotsPlayer player(GetParam(), SlotsServer::BY_CHANCE);
		ASSERT_TRUE(player.PlayUntilReady());

		for(float moment = 0; moment < SHOW_SECONDS; moment += 2 * FRAME_SECONDS) {
			SCOPED_TRACE(moment);
			// The win is handed straight to the client and no server has paid it, which is why
			// this test compares no coins.
			NS_SLOTS::SlotsWinActionsHandler::AddWinActions(NS_SLOTS::SlotsModel::Inst().GetBetPower() * 30);
			NS_SLOTS::SlotsActionMgr::Inst().refreshActionArray();
			EXPECT_TRUE(Popup::IsOpen("MegaWin"));
			App::Run(moment, FRAME_SECONDS);
			ASSERT_TRUE(player.PlayUntilReady(FRAME_SECONDS)) << "the machine stands still";
			EXPECT_TRUE(SlotsPlayer::Spin());
			ASSERT_TRUE(player.PlayUntilReady(FRAME_SECONDS));
		}
	}

	for(const Text &line : Log::TakeLines())
		EXPECT_FALSE(Log::IsError(line)) << line;
}

TEST_P(AnyMachine, GoesTheOtherWayAtEachChoice)
{
	SlotsPlayer player(GetParam(), SlotsServer::BY_CHANCE);
	player.sandbox->account.Write(TestSettings::TOUR, "other");
	player.ReplaceServer();
	// The player's list must not keep choice1, or it could go the usual way again.
	ranges::replace(player.buttons, "choice1", "choice4");
	player.buttons.push_back("choice2");
	for(int i = 0; i < 3; ++i) {
		ASSERT_TRUE(SlotsPlayer::Spin());
		ASSERT_TRUE(player.PlayUntilReady(0.1f)) << "the machine stands still";
		EXPECT_EQ(SlotsPlayer::ShownCoins(), player.Coins());
	}
}

// Each feature at its worst moments: the player leaves or presses Back, a request, its answer or the connection is lost.
TEST_P(AnyMachine, LeavingItNeverLosesAWin)
{
	// WAYS is no way but their number, used for the remainder below, so it has to stay last.
	enum Way { GOES, ASKS_IN_VAIN, PRESSES_BACK, HEARS_NOTHING, LOSES_THE_LINE, WAYS };
	SlotsPlayer player(GetParam());
	// After a lost request or answer the player may have to start the next spin by hand, also
	// within a feature.
	player.buttons.insert(player.buttons.end(), {"Btn_spin", "Btn_leftCountInSpecial"});
	auto isOpen = [&] { return player.server->Machine().FreeSpins() || player.server->Machine().HasOpenChoice(); };

	for(int i = 0; i < 8; ++i) {
		ASSERT_TRUE(SlotsPlayer::Spin());
		App::Run(0.5f);

		for(int times = 0; times < 3 && isOpen(); ++times) {
			// Each spin begins with another way and goes on from there: spin 3 tries ways 3, 4 and
			// 0.
			const int way = (i + times) % WAYS;
			SCOPED_TRACE(testing::Message() << "spin " << i << ", way " << way);
			if(way == ASKS_IN_VAIN)
				player.server->SetBehaviour(SlotsServer::IGNORES);
			else if(way == HEARS_NOTHING)
				player.server->SetBehaviour(SlotsServer::LOSES_ANSWERS);

			// The two ways without an answer get 20 seconds, so that the client can notice its
			// absence. The others last 4, 7 and 10 seconds, to break off at different points of a
			// feature.
			const float seconds = way == ASKS_IN_VAIN || way == HEARS_NOTHING ? 20 : 4 + 3 * float(times);
			for(float time = 0; time < seconds; time += 0.1f) {
				player.PressAll();
				if(way == PRESSES_BACK)
					Input::PressBack();
				App::RunFrame(0.1f);
			}

			// Back to normal before the player enters or reconnects, since both need answers.
			player.server->SetBehaviour(SlotsServer::NORMAL);
			// Between two shows, Back may leave the machine.
			if(way == GOES || ActiveScene() != "slotsGame")
				player.Enter();
			if(way == LOSES_THE_LINE)
				player.Reconnect();
		}

		ASSERT_TRUE(player.PlayUntilReady(0.1f)) << "the machine stands still after spin " << i << ": " << SlotsPlayer::Obstacles();
		EXPECT_FALSE(isOpen()) << "spin " << i;
		EXPECT_EQ(SlotsPlayer::ShownCoins(), player.Coins()) << "spin " << i;
	}
}

// A win that was not played yet waits for the player, or is already paid.
TEST_P(AnyMachine, KeepsItsFeaturesThroughAKill)
{
	constexpr int FEATURES = 2;
	constexpr float FRAME_SECONDS = 0.2f;
	int killed = 0;

	for(int feature = 1; feature <= FEATURES; ++feature) {
		SCOPED_TRACE(testing::Message() << "feature " << feature);
		SlotsPlayer player(GetParam());
		auto isOpen = [&] { return player.server->Machine().FreeSpins() || player.server->Machine().HasOpenChoice(); };

		int met = 0;
		for(int i = 0; i < 8 && met < feature; ++i) {
			ASSERT_TRUE(SlotsPlayer::Spin());
			App::Run(0.5f);
			// met grows only when a feature is open. In the second round the first feature is
			// played to its end, as 1 < 2, and the next one is killed.
			if(!isOpen() || ++met < feature) {
				ASSERT_TRUE(player.PlayUntilReady(FRAME_SECONDS));
				continue;
			}

			++killed;
			App::Run(3.f * float(feature), FRAME_SECONDS);
			// The feature may have ended in the seconds before, so the state after the restart is
			// compared with this one.
			const bool wasOpen = isOpen();
			const int64_t coins = player.Coins();
			player.Restart();

			EXPECT_EQ(isOpen(), wasOpen);
			EXPECT_EQ(player.Coins(), coins);

			ASSERT_TRUE(player.PlayUntilReady(FRAME_SECONDS)) << "the machine stands still";
			EXPECT_FALSE(isOpen());
			EXPECT_EQ(SlotsPlayer::ShownCoins(), player.Coins());
			// The rest of the feature may add coins but never take any.
			EXPECT_GE(player.Coins(), coins);
		}
	}

	// A tour that brought no feature would have passed without a single restart.
	EXPECT_GT(killed, 0);
}

TEST_P(AnyMachine, TellsWhatItsSymbolsPay)
{
	SlotsPlayer player(GetParam(), SlotsServer::BY_CHANCE);
	Ref<Node> rules = Asset::LoadPrefab(Popup::Root(), NS_SLOTS::Slots::Bundle("prefab"), "Rule");
	ASSERT_TRUE(rules);
	SharedList<Ref<NS_SLOTS::SlotsPayTable>> pages = rules->FindAll<NS_SLOTS::SlotsPayTable>(WITH_HIDDEN);
	ASSERT_EQ(pages.Size(), 1);

	const Json odds = Machines::ReadRules(GetParam());
	// The table tells pays as parts of the whole bet: a pay of 50 is shown as 2 with 25 lines, and
	// as 0.5 without lines, where 100 units are the bet.
	const double units = odds.Has("lines") ? odds.At("lines").Size() : 100;
	ASSERT_EQ(pages.At(0)->pays.Size(), odds.At("pays").Size());

	for(const Text &line : pages.At(0)->pays) {
		istringstream words(line);
		int code;
		words >> code;

		for(const auto &[letter, pays] : odds.At("pays").Members()) {
			if(odds.At("symbols").At(letter).As<int>() == code) {
				for(const Json &pay : pays.Items()) {
					double told = 0;
					words >> told;
					// Leaves room for pays that the table rounds to two decimals, which are off by
					// 0.005 at most.
					EXPECT_NEAR(told, pay.As<double>() / units, 0.006) << line;
				}
			}
		}
	}
}

TEST_P(AnyMachine, IsReadyWithinASecond)
{
	SlotsPlayer player(GetParam(), SlotsServer::BY_CHANCE);
	// The player is in the machine already. This second entry is the one that has a second to
	// finish.
	NS_SLOTS::SceneSlotsLoading::EnterMachine(GetParam(), NS_SLOTS::Slots::GAME_ID());
	App::Run(1);
	EXPECT_TRUE(SlotsPlayer::Spin());
}

// The machine's name becomes part of the test's name, so it may have only letters, digits and
// underscores, as GoogleTest demands.
INSTANTIATE_TEST_SUITE_P(Sandbox, AnyMachine, testing::ValuesIn(Machines::Names()), [](const auto &info) { return info.param; });

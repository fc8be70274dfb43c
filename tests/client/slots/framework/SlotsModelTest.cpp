/*
 * Feeds tables, spin results and level-ups to the slots model and checks the game type, the bets
 * and the reels that come out. The fixture builds a usual table, to which a test adds the members
 * that matter to it. The model is a single shared instance, so what one call sets holds for the
 * next until TearDown resets it.
 */
#include "client/slots/framework/SlotsModel.h"
#include "client/core/EventCenter.h"
#include "client/core/Global.h"
#include "client/models/SlotsLevelModel.h"
#include "client/slots/hall/SlotMachinesModel.h"
#include "tests/stage/Arrange.h"
#include "tests/stage/ScopedValue.h"
#include "tests/stage/Stage.h"

using namespace std;

using namespace NS_SLOTS;

namespace {
struct SlotsModelTest : testing::Test {
	void TearDown() override
	{
		// Without this, the bet limit and the table of one test would reach the next.
		model.LimitBets({});
		model.Reset();
	}

	// A table with these members besides the usual ones.
	void ReadTable(Json members)
	{
		// The bets are out of order, but the steps go by size: from 1000, HIGHER goes round to
		// 100.
		Json info{{"bet_groups", {500, 100, 200, 1000}}, {"user_bet", 200}, {"slot_item_list", {{1, 2, 3}, {4, 5, 6}}}};
		// A member with a usual name replaces the usual value, as user_bet does in the last test.
		for(const auto &[name, value] : members.Members())
			info.Set(name, value);
		model.ParseTableInfo(info);
	}

	SlotsModel &model = SlotsModel::Inst();
};
}

TEST_F(SlotsModelTest, GoesOnWithTheFeatureThatWasLeft)
{
	struct {
		Json feature;
		SLOTS_GAME_TYPES type;
		SLOTS_SWITCH_GAME_TYPE effect;
	} cases[] = {
		{Json::Object(), NORMAL_GAME, NO_SWITCH},
		{{{"show_fg_selector", 1}}, NORMAL_GAME, NORMAL_TO_FREE},
		{{{"free_game_info", {{"count", 4}}}}, FREE_GAME, NO_SWITCH},
		{{{"free_game_info", {{"count", 4}, {"pop_wnd_flag", 1}}}}, NORMAL_GAME, NORMAL_TO_FREE},
		{{{"free_game_info", Json::Object()}}, NORMAL_GAME, NO_SWITCH},
		{{{"bonus_game_info", {{"count", 3}}}}, BONUS_GAME, NO_SWITCH},
		{{{"fortune_game_info", {{"item", 0}}}}, FORTUNE_GAME, NO_SWITCH},
	};

	for(const auto &[feature, type, effect] : cases) {
		// Nothing is reset between the cases, so each table must also clear the feature of the one
		// before. An empty free_game_info counts as no feature.
		ReadTable(feature);
		EXPECT_EQ(model.GetGameType(), type) << feature.Dump();
		EXPECT_EQ(model.GetSwitchGameTypeEffect(), effect) << feature.Dump();
	}
}

TEST_F(SlotsModelTest, OffersTheBetsThatThePlayersLevelAllows)
{
	ReadTable(Json::Object());
	EXPECT_EQ(model.GetBetPower(), 200);
	model.SetBetPower(BetStep::HIGHEST);
	EXPECT_EQ(model.GetBetPower(), 1000);
	model.SetBetPower(BetStep::HIGHER);
	EXPECT_EQ(model.GetBetPower(), 100) << "goes round";
	model.SetBetPower(BetStep::HIGHER);

	// The bet is 200 by now, which lies within the new range and is kept; 1000 falls out of it.
	model.SetBetPowerRange(500);
	EXPECT_EQ(model.GetBetPower(), 200) << "what he has chosen stays";
	model.SetBetPower(BetStep::HIGHEST);
	EXPECT_EQ(model.GetBetPower(), 500);

	// 50 lies below the smallest bet, yet that one stays on offer.
	model.SetBetPowerRange(50);
	EXPECT_EQ(model.GetBetPower(), 100) << "without a bet nothing would work";
	// At a bet of 100, a small win begins at five times the bet and an apocalyptic one at a
	// hundred times.
	EXPECT_TRUE(model.IsSmallWin(500) && !model.IsSmallWin(499) && model.IsApocalypticWin(10'000) && !model.IsApocalypticWin(9999));
}

TEST_F(SlotsModelTest, ABadResultChangesNothing)
{
	// A listener that fails while the model hands the result round.
	struct Machine : Shared {
		void Read(Args) { throw Error("it has lost its wheel"); }
	};

	ReadTable(Json::Object());
	// This result has no item_list. The next one has its reels, and fails only in the listener.
	EXPECT_THROW(model.ParseSpinInfo({{"total_win", 70}}), Error);
	Obj<Machine> machine = New<Machine>();
	EventCenter::Listen("evt_table_call_special", {machine.Get(), &Machine::Read});
	EXPECT_THROW(model.ParseSpinInfo({{"total_win", 70}, {"item_list", {{7, 7, 7}, {7, 7, 7}}}}), Error);
	// The machine ends with this test, so it must not stay among the listeners.
	EventCenter::Ignore("evt_table_call_special", {machine.Get(), &Machine::Read});

	EXPECT_EQ(model.lastResult().once_win_chip, 0);
	// The third item of the second list is still the 6 of the table; a result taken over halfway
	// would show 7.
	EXPECT_EQ(model.GetViewReels(1, 2), 6);
	EXPECT_THROW(model.GetViewReels(1, 3), RangeError);
	EXPECT_THROW(model.GetViewReels(-1, 0), RangeError);
}

TEST_F(SlotsModelTest, ABetThatANewLevelHasBroughtStaysWhenTheTableComesAnew)
{
	SlotMachine machine;
	// The level's multiple applies to the base_bet of the machine with this folder name: 10 times
	// 100 allows a bet of 1000.
	machine.slot_folder_name = Slots::GAME_NAME();
	machine.base_bet = 100;
	const ScopedValue machines(Arrange(SlotMachinesModel::Inst().slot_machines), {machine});
	Rivu::Stage::EnterEmpty("slotsGame");

	model.LimitBets(200);
	ReadTable(Json::Object());
	SlotsLevelModel::Inst().ParseLevelUp({{"user_level", 3}, {"max_bet_multiple", 10}});
	// This level names no max_bet_multiple, and must not take back the one that came before.
	SlotsLevelModel::Inst().ParseLevelUp({{"user_level", 4}});
	ReadTable({{"user_bet", 1000}});
	EXPECT_EQ(model.GetBetPower(), 1000);
}

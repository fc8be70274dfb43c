/*
 * Runs the logic of the machines without a client and checks choices, line wins and the bets that
 * levels open. The tests of choices begin a tour and spin until the machine asks, then compare the
 * answer to the choice with the state that is reported later. The test of lines builds a tiny
 * machine of its own, so its wins can be worked out by hand. The last one raises a player level by
 * level and counts the bets of each machine in the hall.
 */
#include "sandbox/slots/Machines.h"

#include "sandbox/Sandbox.h"
#include "sandbox/shared/Levels.h"

using namespace std;
using namespace Rivu;

// A refused choice leaves the valid one in place.
TEST(MachineLogic, KeepsAChoiceThatWasMade)
{
	int choosers = 0;
	for(const Text &machine : Machines::Names()) {
		SCOPED_TRACE(machine);
		Account account;
		Obj<MachineLogic> logic = Machines::Create(machine, account);
		logic->BeginTour(MachineLogic::Tour::OTHER);
		// A choice has to come within three spins, or the machine counts as one without choices.
		for(int i = 0; i < 3 && !logic->HasOpenChoice(); ++i)
			logic->Spin(10'000);
		if(!logic->HasOpenChoice())
			continue;

		++choosers;
		// The value is sent under both keys, so that one request fits all machines.
		auto choose = [&](int which) { return logic->Choose({{"fg_type", which}, {"choice_idx", which}}); };
		EXPECT_TRUE(choose(99).Has("code") || machine == "RezivivEdod") << "a wheel has one way only";
		choose(1);
		// The state is kept after the valid choice, so that the refused one can be shown to change
		// nothing in it.
		const Json table = logic->StateAnswer();
		EXPECT_EQ(choose(2).At("code").As<int>(), MachineLogic::REFUSED);
		EXPECT_EQ(logic->StateAnswer().Dump(), table.Dump());

		// The limit makes free games that never end fail the check below, where they would
		// otherwise hang the test.
		for(int i = 0; i < 100 && logic->FreeSpins(); ++i)
			logic->Spin(10'000);
		EXPECT_EQ(logic->FreeSpins(), 0);
	}

	// Machines without a choice are skipped above, so this count keeps the test from passing with
	// nothing checked.
	EXPECT_EQ(choosers, 4);
}

// A player who chooses none gets any of them.
TEST(MachineLogic, TellsWhichFreeGamesWereChosen)
{
	set<int> told;
	// An empty choice leaves the pick to the machine, and other seeds have to lead to other picks.
	for(unsigned seed = 1; seed <= 20; ++seed) {
		Account account;
		Obj<MachineLogic> logic = Machines::Create("DuduvidUvudova", account, seed);
		logic->BeginTour(MachineLogic::Tour::OTHER);
		for(int i = 0; i < 3 && !logic->HasOpenChoice(); ++i)
			logic->Spin(10'000);
		const Json answer = logic->Choose(Json::Object());
		ASSERT_FALSE(answer.Has("code"));
		told.insert(answer.At("fg_type").As<int>());
		EXPECT_EQ(logic->StateAnswer().At("fg_type").As<int>(), answer.At("fg_type").As<int>());
	}
	EXPECT_GT(told.size(), 1u);
}

TEST(MachineLogic, PaysTheBetterWinOfALineThatBeginsWithWilds)
{
	// The win and the number of its symbols, on reels that each show a single symbol.
	auto wins = [](const char *reels) {
		// Each strip repeats one symbol three times, so the reel shows the same wherever it stops.
		Json strips = Json::Array();
		for(const char *reel = reels; *reel; ++reel)
			strips.Append(Text(3, *reel));
		Account account;
		const Json odds{
			{"gameId", 1},
			{"rows", 3},
			{"bets", vector<int>{1000}},
			{"lines", vector<Text>{"11111"}},
			{"symbols", {{"W", 1}, {"H", 2}, {"K", 3}}},
			{"strips", {{"normal", strips}, {"free", strips}}},
			{"pays", {{"H", vector<int>{50, 100, 500}}, {"K", vector<int>{2, 60, 70}}}},
		};

		MachineLogic logic(odds, account, 1);
		const Json result = logic.Spin(1000);
		return pair(result.At("total_win").As<int64_t>() / 1000, result.At("win_lines").At(0).At("index_list").Size());
	};

	// The odds list the pay for three, four and five symbols. Three wilds as H would pay 50, but
	// four symbols as K pay 60. In WWWWK, four as H pay 100 and beat five as K with 70.
	EXPECT_EQ(wins("WWWKH"), pair(int64_t(60), 4)) << "four kings";
	EXPECT_EQ(wins("WWWHK"), pair(int64_t(100), 4));
	EXPECT_EQ(wins("WWWWK"), pair(int64_t(100), 4)) << "four wilds are more than five kings";
	EXPECT_EQ(wins("WKKHH"), pair(int64_t(2), 3));
	EXPECT_EQ(wins("WWWWW"), pair(int64_t(500), 5));
}

// The game shows "New! Highest bet" when the server raises the bet.
TEST(MachineLogic, OffersTheHigherBetThatALevelPromises)
{
	Obj<Sandbox> server = New<Sandbox>();
	LevelProgress level = server->account.Read(Saved::LEVEL_PROGRESS);

	auto betsOf = [&](const Json &machine) {
		vector<int64_t> bets = Machines::Create(machine.At("slot_folder_name").ToText(), server->account)
								   ->StateAnswer()
								   .At("bet_groups")
								   .As<vector<int64_t>>();
		// The number of bets up to the level's limit: with bets of 1000, 2000 and 5000 and a limit
		// of 2000 it is 2. The bets have to be in rising order for this search. The level is
		// captured by reference, so later calls use the new one.
		return ranges::upper_bound(bets, machine.At("base_bet").As<int64_t>() * level.highestMultiple) - bets.begin();
	};

	const Json machines = Machines::ReadHall();
	int promises = 0;
	for(int next = 6; next <= 200; ++next) {
		map<Text, int64_t> before;
		for(const Json &machine : machines.Items())
			before[machine.At("slot_folder_name").ToText()] = betsOf(machine);

		// With one stake left, the single stake below lifts the player by exactly one level.
		level.stakesLeft = 1;
		const int64_t highest = level.highestMultiple;
		server->account.Write(Saved::LEVEL_PROGRESS, level);
		const int64_t diamonds = server->account.Count(CurrencyId::DIAMONDS);
		Levels::AddStake(*server, 1);
		EXPECT_EQ(server->account.Count(CurrencyId::DIAMONDS) > diamonds, next % 5 == 0) << next;
		level = server->account.Read(Saved::LEVEL_PROGRESS);
		ASSERT_EQ(level.level, next);

		// Most checks apply only where the multiple has changed; then each machine must offer at
		// least one bet more than before.
		if(level.highestMultiple == highest)
			continue;
		++promises;
		for(const Json &machine : machines.Items()) {
			EXPECT_GT(betsOf(machine), before[machine.At("slot_folder_name").ToText()])
				<< machine.At("slot_name").ToText() << ", level " << next;
		}
	}

	EXPECT_GT(promises, 3);
}

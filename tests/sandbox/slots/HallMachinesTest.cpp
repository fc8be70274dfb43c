/*
 * Asks the hall for its list on several days, and opens machines with different wallets to see
 * their first bet. The last bet played at a machine is used there again, as long as it is neither
 * too high nor too low for the player's coins. Both tests go through the server's messages, and
 * the second reads the resulting bet from the open machine.
 */
#include "sandbox/calendar/Timetable.h"
#include "sandbox/shared/Levels.h"
#include "sandbox/slots/SlotsServer.h"
#include "tests/sandbox/MachinePlayer.h"

using namespace std;
using namespace Rivu;

struct HallMachinesTest : MachinePlayer {};

// A new machine comes first in the list, but only for a while.
TEST_F(HallMachinesTest, AMachineIsNewForTwoDays)
{
	auto first = [&](int day) {
		Timetable::SetDay(server->account, server->Now(), day);
		Ask("hall", "get_slot_game_list");
		// Several messages may have arrived, and the list is the one whose info is an array. If
		// there is none, the empty text fails the comparison.
		for(const Json &message : received) {
			if(Json info = message.At("result").At("info"); info && info.IsArray())
				return info.At(0).At("slot_id").ToText() + (info.At(0).At("slot_tag").As<int>() == 1 ? " new" : "");
		}
		return Text();
	};

	EXPECT_EQ(first(1), "310");
	EXPECT_EQ(first(2), "312 new");
	EXPECT_EQ(first(3), "313 new");
	EXPECT_EQ(first(30), "310");
}

// The hall shows the jackpot that the opening bet can win.
TEST_F(HallMachinesTest, AMachineOpensWithTheBetThatWasPlayedThereWhileItFitsTheWallet)
{
	auto opensWith = [&](int64_t coins, int gameId) {
		server->account.Set(CurrencyId::COINS, coins);
		Ask("game", "quick_start", {{"gameId", gameId}});
		return server->Feature<SlotsServer>().Machine().Bet();
	};

	LevelProgress level = server->account.Read(Saved::LEVEL_PROGRESS);
	level.level = 244;
	server->account.Write(Saved::LEVEL_PROGRESS, level);

	EXPECT_EQ(opensWith(20'000, MachineNumber::DRAGON_DRUM), 1000);
	// 3,000,000 coins last for 150 spins at 20,000.
	EXPECT_EQ(opensWith(3'000'000, MachineNumber::DRAGON_DRUM), 20'000) << "150 spins and more";
	EXPECT_EQ(opensWith(176'000'000, MachineNumber::DRAGON_DRUM), 1'000'000);

	// This bet goes to the machine that the line above has opened, so only the dragon drum
	// remembers it.
	server->Feature<SlotsServer>().PressSpin(5000);
	EXPECT_EQ(opensWith(3'000'000, MachineNumber::DRAGON_DRUM), 5000);
	EXPECT_EQ(opensWith(3'000'000, MachineNumber::LION_GOLD), 20'000) << "that was at another one";
	// 500,000 coins still pay for 100 spins at 5000. With 400,000 it would be 80, so the machine
	// opens with 2000, which lasts for 200.
	EXPECT_EQ(opensWith(500'000, MachineNumber::DRAGON_DRUM), 5000);
	EXPECT_EQ(opensWith(400'000, MachineNumber::DRAGON_DRUM), 2000) << "it would not last";
	EXPECT_EQ(opensWith(176'000'000, MachineNumber::DRAGON_DRUM), 1'000'000) << "the player has outgrown it";

	Ask("hall", "get_slot_game_list");
	for(const Json &message : received) {
		if(Json info = message.At("result").At("info"); info && info.IsArray())
			EXPECT_EQ(info.At(0).At("grand").As<int64_t>(), 5'000'000'000);
	}

	// The same wallet has to open the same bet as at level 244.
	level.level = 20;
	server->account.Write(Saved::LEVEL_PROGRESS, level);
	EXPECT_EQ(opensWith(176'000'000, MachineNumber::DRAGON_DRUM), 1'000'000) << "coins open what the level does not";
}

/*
 * Sends a spin that the wallet can't pay and one that it just can, and checks that only the second
 * counts for the day. With 999 coins a bet of 1000 is refused; with exactly 1000 it is dealt.
 */
#include "sandbox/calendar/DailyValues.h"
#include "sandbox/slots/MachineLogic.h"
#include "tests/sandbox/MachinePlayer.h"

using namespace std;
using namespace Rivu;

struct SlotsServerTest : MachinePlayer {};

TEST_F(SlotsServerTest, OnlySpinsThatAreDealtCountForTheTasksOfTheDay)
{
	constexpr int64_t BET = 1000;
	auto spins = [this] { return DailyValues::CountOf(server->account, server->Now(), DailyValues::SPINS); };
	// The spin's message holds only a bet, so a machine has to be opened first.
	Ask("game", "quick_start", {{"gameId", MachineNumber::DRAGON_DRUM}});

	server->account.Set(CurrencyId::COINS, BET - 1);
	EXPECT_EQ(Ask("table_call", "spin", {{"bet", BET}}), MachineLogic::TOO_FEW_COINS);
	EXPECT_EQ(spins(), 0);

	server->account.Set(CurrencyId::COINS, BET);
	EXPECT_EQ(Ask("table_call", "spin", {{"bet", BET}}), 0);
	EXPECT_EQ(spins(), 1);
}

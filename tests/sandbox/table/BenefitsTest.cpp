/*
 * Logs in with different wallets on different days to see when benefits are offered or paid. A
 * poor player gets a countdown, and what was left is paid once on the next day. Whether 500 coins
 * are too few depends on the game that was opened last.
 */
#include "sandbox/account/Account.h"
#include "sandbox/shared/MachineNumber.h"
#include "tests/sandbox/NewPlayer.h"

using namespace std;
using namespace Rivu;

struct BenefitsTest : NewPlayer {};

TEST_F(BenefitsTest, ABenefitThatWasLeftYesterdayComesOnce)
{
	server->account.Set(CurrencyId::COINS, 0);
	Ask("fish_benefits", "login");
	EXPECT_TRUE(Sends("countdown"));

	Sandbox::SkipTime(DAY_SECONDS);
	Ask("fish_benefits", "login");
	EXPECT_TRUE(Sends("yesterday_send"));
	EXPECT_EQ(server->account.Coins(), 5000);

	// Back to zero, so that a second payment would show.
	server->account.Set(CurrencyId::COINS, 0);
	Ask("fish_benefits", "login");
	EXPECT_FALSE(Sends("yesterday_send"));
	EXPECT_EQ(server->account.Coins(), 0);

	server->account.Set(CurrencyId::COINS, 50'000'000);
	Sandbox::SkipTime(DAY_SECONDS);
	Ask("fish_benefits", "login");
	EXPECT_FALSE(Sends("yesterday_send"));
}

// A spin costs more than a shot.
TEST_F(BenefitsTest, BenefitsComeToWhoCannotPayTheLowestStake)
{
	server->account.Set(CurrencyId::COINS, 500);
	Ask("fish_benefits", "login");
	EXPECT_FALSE(Sends("countdown")) << "the player has never seen a machine";

	server->Ask("game", "quick_start", {{"gameId", MachineNumber::DRAGON_DRUM}});
	// Drops what opening the machine has sent, so that the next check sees only the answer to the
	// login.
	DiscardMessages();
	Ask("fish_benefits", "login");
	EXPECT_TRUE(Sends("countdown"));
	Ask("game", "quick_start");
	EXPECT_FALSE(Sends("countdown")) << "at a table they are fifty shots";
}

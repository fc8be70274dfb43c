/*
 * Plays each sale in the sandbox from login to payment, with a double tap on the price and another
 * on the confirmation, and then reads the result from the server's account.
 */
#include "tests/walks/SteppedGame.h"

using namespace std;
using namespace Rivu;

namespace {
struct Sale {
	// `way` leads to the window in which `button` starts the purchase; `given` prepares the
	// account before the login and may be empty.
	const char *name, *given, *way, *button;
};
const Sale SALES[] = {
	{"PiggyBank", "", "tap Piggy Bank\nwait btnBuy", "btnBuy"},
	{"GrowthFund", "", "open ui_activity activity\nwait 1s\ntap Growth Fund\nwait 1.5s\ntap btnBuy\nwait view buy", "buy/anchor/btnBuy"},
	{"GoldenBalls", "", "open ui_ballinko_heat ballinko_tip", "ballinko_tip/anchor/btnOK"},
	{"Dice", "given dice 256",
		"tap Slots\nwait scene slotsHall\nwait able btn_yaoshai\nwait 0.4s\ntap btn_yaoshai\nwait able btnCollect\nwait 0.3s\n"
		"tap btnCollect\nwait view slots_sign_in_paid",
		"btnCharge"},
	{"GreatWheel", "given user:chip 2000\ngiven wheelTurns 2", "open ui_dole dole_main", "btnBuy"},
};
}

// Both taps of a double tap arrive in one long frame, on the price and on the question. The player buys one thing.
struct DoubleTap : testing::TestWithParam<Sale>, SteppedGame {};

TEST_P(DoubleTap, BuysOnce)
{
	const Sale &sale = GetParam();
	const Text tapping = "\nwait 1s\ntap twice "s + sale.button + "\nwait btnOk\nwait 0.5s\ntap twice btnOk\nwait 5s";
	ASSERT_EQ(Play(Text(sale.given) + "\ngiven user:conch 9000" + LOGIN + sale.way + tapping), "");
	// Exactly one also rules out that the second tap cancels the purchase.
	EXPECT_EQ(walk.Server().account.Read(Saved::PURCHASES), 1);
	EXPECT_LT(walk.Server().account.Count(CurrencyId::COUPONS), 9000);
}

// The names become parts of test names, so they must be unique and made of letters and digits.
INSTANTIATE_TEST_SUITE_P(Each, DoubleTap, testing::ValuesIn(SALES), [](const auto &info) { return Text(info.param.name); });

/*
 * Buys a piggy bank and checks that the window tells the coins just paid, although the next bank's
 * content arrives while it is open. The test plays the server: it delivers the bank's content and
 * the answer to the purchase by hand, and a recorder shows that the client asks for the new
 * content.
 */
#include "client/View.h"
#include "client/net/NetCenter.h"
#include "client/store/offers/PiggyBankWindows.h"
#include "client/store/offers/SlotsPiggyBankModel.h"
#include "client/ui/windows/Popup.h"
#include "tests/stage/RequestRecorder.h"
#include "tests/stage/Stage.h"

using namespace std;
using namespace Rivu;
using namespace NS_SLOTS;

TEST(PiggyBank, TellsWhatWasPaidAndThenTheNextBank)
{
	Stage stage;
	stage.SkipFrames();
	stage.Enter("lobby");
	Obj<RequestRecorder> server = New<RequestRecorder>();
	NetCenter::UseLocalServer(server);

	auto deliver = [](Json result) { NetCenter::Deliver({{"cmd", "game"}, {"result", std::move(result)}}); };
	auto tellContent = [&](int price, int coins) {
		deliver({{"action", "piggy_bank_get_info"}, {"info", {{"price", price}, {"chip_cnt", coins}}}});
	};
	auto open = [] { return Popup::Show("slots_piggy_bank", "SlotsPiggyBankPigPanel")->Get<SlotsPiggyBankPigPanel>(); };

	Ref<SlotsPiggyBankPigPanel> window = open();
	App::Run(0.5f);
	tellContent(60, 1000);
	// Without this, the request sent when the window opened could pass for the one after the
	// purchase.
	server->requests.clear();
	deliver({{"action", "piggy_bank_buy"}, {"code", 0}, {"chip_cnt", 1500}});
	// The amount comes from the purchase's answer, not from the 1,000 told before.
	EXPECT_EQ(CoinsOf(SlotsPiggyBankModel::PaidCoins()), 1500);
	EXPECT_TRUE(ranges::count(server->requests, "game_piggy_bank_get_info"));
	tellContent(120, 2000);
	// The next bank is already known here, yet the open window keeps the paid amount.
	EXPECT_EQ(window->breakCoinNum->text, "1,500");
	window->CloseWindow();
	App::Run(1);

	window = open();
	App::Run(0.1f);
	EXPECT_EQ(window->price->text, "120");
	// An answer without coins has to replace the 1,500 of the last purchase, or they would be
	// shown again.
	deliver({{"action", "piggy_bank_buy"}, {"code", 0}, {"chip_cnt", 0}});
	EXPECT_EQ(CoinsOf(SlotsPiggyBankModel::PaidCoins()), 0) << "the last bank's coins came already";
}

/*
 * Lifts a player through the VIP levels one purchase at a time, and checks that each gift matches
 * the sum in the level's text, comes only after a delay and is paid once.
 */
#include "Vip.h"
#include "GameRules.h"
#include "Numbers.h"
#include "StrongPlayer.h"

using namespace std;
using namespace Rivu;

struct VipTest : StrongPlayer {};

TEST_F(VipTest, ANewVipLevelPaysTheCoinsThatItsTextNames)
{
	Account &account = server->account;
	account.Write(Notes::DOLLARS_PAID, 0);
	account.Write(Notes::VIP_LEVEL, 0);
	Vip::Refresh(*server);

	for(int level = 1; level <= GameRules::HIGHEST_VIP; ++level) {
		const int64_t before = account.Coins();
		// expNext is a total, so what has been paid already is subtracted to reach the next level
		// exactly.
		Vip::AddPurchase(*server, account.Read(Notes::VIP).expNext - account.Read(Notes::DOLLARS_PAID));
		ASSERT_EQ(account.Read(Notes::VIP_LEVEL), level);
		// The gift comes after the player has read about his purchase.
		server->Update();
		EXPECT_EQ(account.Coins(), before);
		Sandbox::SkipTime(5);
		server->Update();

		const Text words = Config::Str("string_vip" + to_string(level) + "_desc");
		Text named = words.substr(words.find("worth ") + strlen("worth "));
		// stod stops at a comma and would read "1,000" as 1.
		erase(named, ',');
		EXPECT_EQ(account.Coins() - before,
			Numbers::Round(double(Worth::PurchaseCoins(account, llround(Worth::AmountForCoupons(1, stod(named))))), 2))
			<< level;

		const int64_t then = account.Coins();
		Vip::Refresh(*server);
		Sandbox::SkipTime(5);
		server->Update();
		EXPECT_EQ(account.Coins(), then) << "once";
	}
}

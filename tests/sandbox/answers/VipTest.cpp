/*
 * Buys a player up through the VIP levels one at a time and checks that each level's coin gift
 * matches the amount in its text, and is paid once.
 */
#include "StrongPlayer.h"
#include "client/core/GameRules.h"
#include "client/core/Numbers.h"
#include "sandbox/account/VipStatus.h"
#include "sandbox/answers/store/VipGifts.h"

using namespace std;
using namespace Rivu;

struct VipTest : StrongPlayer {};

TEST_F(VipTest, ANewVipLevelPaysTheCoinsThatItsTextNames)
{
	Account &account = server->account;
	account.Write(Saved::DOLLARS_PAID, 0);
	account.Write(Saved::PAID_VIP_LEVEL, 0);
	VipGifts::PayNewLevels(*server);

	for(int level = 1; level <= GameRules::HIGHEST_VIP; ++level) {
		const int64_t before = account.Coins();
		// Buys exactly the dollars still missing, so one round climbs one level.
		VipGifts::AddPurchase(*server, VipStatus(account).nextLevelDollars - VipStatus(account).dollars);
		ASSERT_EQ(VipStatus(account).level, level);
		// The gift comes after the player has read about the purchase.
		server->Update();
		EXPECT_EQ(account.Coins(), before);
		Sandbox::SkipTime(5);
		server->Update();

		const Text words = Config::Str("string_vip" + to_string(level) + "_desc");
		// The commas go because stod stops at the first one: it would read "1,200" as 1.
		Text named = words.substr(words.find("worth ") + strlen("worth "));
		erase(named, ',');
		EXPECT_EQ(account.Coins() - before,
			Numbers::RoundToSignificant(double(Economy::PurchaseCoins(account, llround(Economy::AmountForCoupons(1, stod(named))))), 2))
			<< level;

		// Asking again for a level already paid must bring nothing, even after the wait in which a
		// gift arrives.
		const int64_t then = account.Coins();
		VipGifts::PayNewLevels(*server);
		Sandbox::SkipTime(5);
		server->Update();
		EXPECT_EQ(account.Coins(), then) << "once";
	}
}

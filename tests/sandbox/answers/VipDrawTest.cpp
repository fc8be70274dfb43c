/*
 * Measures how much of its stake the lottery gives back. For several cannons it draws many times
 * at each stake that the server offers, and adds up the value of the items won. A last draw shows
 * that a player who has paid nothing is turned away.
 */
#include "client/core/CannonLevel.h"
#include "client/core/ItemId.h"
#include "sandbox/calendar/DailyValues.h"
#include "sandbox/shared/Economy.h"
#include "tests/sandbox/TalkingSandbox.h"

using namespace std;
using namespace Rivu;

struct VipDrawTest : TalkingSandbox {};

TEST_F(VipDrawTest, GivesBackLessThanItTakes)
{
	constexpr int DRAWS = 300;
	auto draw = [&](int64_t stake) { Ask("game", "slot_chip_lottery_do_lottery", {{"bet_chip", stake}}); };

	for(int cannon : {CannonLevel::FIRST, CannonLevel::X1000, CannonLevel::X10000, CannonLevel::X100000}) {
		server->account.Write(Saved::BEST_CANNON, cannon);
		Receive();
		Ask("game", "slot_chip_lottery_get_info", {{"bet_chip", 0}});
		const Json info = ReceiveResult("slot_chip_lottery_get_info").At("info");
		ASSERT_TRUE(info.IsObject());
		const Json stakes = info.At("bet_scope");
		double back = 0;

		for(const Json &stake : stakes.Items()) {
			double won = 0;
			for(int i = 0; i < DRAWS; ++i) {
				// The player owns exactly the stake, so 0 coins afterwards prove that it was taken
				// in full and that no prize was paid in coins.
				server->account.Set(CurrencyId::COINS, stake.As<int64_t>());
				server->account.Write(DailyValues::LATEST_DAY, Json());
				Account::Counts before = server->account.ItemCounts();
				draw(stake.As<int64_t>());
				ASSERT_EQ(server->account.Coins(), 0);
				for(int item = ItemId::LASER1; item <= ItemId::NBOMB; ++item) {
					won += Economy::ValueOfItem(server->account, item, double(server->account.Count(item) - before[item]));
				}
			}
			// The mean over all stakes. Items worth 240,000 from 300 draws at 1000 are a return of
			// 0.8, and with four stakes they add 0.2.
			back += won / DRAWS / stake.As<double>() / stakes.Size();
		}

		EXPECT_LT(back, 1) << cannon;
		EXPECT_GT(back, 0.7) << cannon;
	}

	server->account.Write(Saved::DOLLARS_PAID, 0);
	server->account.Set(CurrencyId::COINS, 1'000'000'000);
	draw(3'000'000);
	// The coins are untouched, so the draw was refused although the player could afford it.
	EXPECT_EQ(server->account.Coins(), 1'000'000'000);
}

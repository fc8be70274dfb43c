/*
 * Compares what shots cost with what they bring, by reading the account before and after. The
 * tests cover refunds for bullets that hit nothing, the price and return of several bullets per
 * shot, the coins from a laser, and the average value that each prize states. Random results are
 * averaged over many shots or seeds, so the bounds are tolerances and not exact sums. Each test
 * starts its own server, and reads its first balance only after the setup that could change it.
 */
#include "TableWithoutClient.h"
#include "client/core/CannonLevel.h"
#include "client/core/RoomKind.h"
#include "client/core/SkillId.h"
#include "client/tables/FishTables.h"
#include "sandbox/account/TestSettings.h"
#include "sandbox/shared/Economy.h"
#include "sandbox/table/CatchChance.h"
#include "sandbox/table/TableLoot.h"

using namespace std;
using namespace Rivu;

struct ShotPriceTest : TableWithoutClient {
	// The worth of all that the player has, in coins.
	double Worth() const
	{
		const Account &account = server->account;
		double worth = double(account.Coins());
		for(const auto &[itemId, count] : account.ItemCounts()) {
			// Coins are already counted above; ids that are no items have no place in this sum.
			if(ItemId::IsItem(itemId))
				worth += Economy::ValueOfItem(account, itemId, double(count));
		}
		return worth;
	}
};

TEST_F(ShotPriceTest, AShotAtWhatIsGoneCostsNothing)
{
	Begin();
	TableServer &table = Table();
	int whale = Send("whale_1");
	const int64_t before = server->account.Coins();
	constexpr int FIRST_BULLET = 1, LAST_BULLET = 3;
	for(int bullet = FIRST_BULLET; bullet <= LAST_BULLET; ++bullet)
		table.Fire(OWN_SEAT, CannonLevel::X100, {}, bullet);
	// Three shots at 100 coins each are paid when they are fired, not when they hit.
	EXPECT_EQ(server->account.Coins(), before - 300);

	table.fishes.Remove(whale);
	// The whale is gone, so the hit gives back the 100 coins of this one bullet. Leaving then
	// returns the 200 of the other two.
	table.OnBulletHit(OWN_SEAT, FIRST_BULLET, whale, {});
	EXPECT_EQ(server->account.Coins(), before - 200);
	Ask("table_call", "leave");
	EXPECT_EQ(server->account.Coins(), before) << "nor those that were still flying";
}

// Fury fires twice the bullets at twice the price. A catch chance above 1 raises the payout.
TEST_F(ShotPriceTest, FuryPaysForEachOfItsBullets)
{
	Begin();
	TableServer &table = Table();
	table.seats.SetBulletsPerShot(OWN_SEAT, 4);

	int64_t staked = 0;
	const int64_t before = server->account.Coins();
	constexpr int SHOTS = 600, BULLET = 1;
	for(int i = 0; i < SHOTS; ++i) {
		const int64_t had = server->account.Coins();
		table.Fire(OWN_SEAT, CannonLevel::FIRST, {}, BULLET);
		// Measured around Fire alone, because the catches between the shots pay coins, too.
		staked += had - server->account.Coins();
		table.OnBulletHit(OWN_SEAT, BULLET, Send("school_clown_1"), {});
	}

	// Four bullets at ten coins make 40 a shot, or 24,000 for all 600.
	EXPECT_EQ(staked, SHOTS * 40);
	// The change of the balance has the stakes already taken off, so they are added again. With
	// 24,000 staked and 2,400 coins more at the end, back is 26,400 / 24,000 = 1.1.
	const double back = double(server->account.Coins() - before + staked) / double(staked);
	EXPECT_NEAR(back, CatchChance::Calculate(1, 1, double(ConfigTables::WeaponCost(CannonLevel::FIRST))), 0.2);

	// 25 coins pay for two of the four bullets, and 5 remain.
	server->account.Set(CurrencyId::COINS, 25);
	table.Fire(OWN_SEAT, CannonLevel::FIRST, {}, BULLET);
	EXPECT_EQ(server->account.Coins(), 5) << "as many as the player can pay";
}

// The strongest cannon brings the most.
TEST_F(ShotPriceTest, ALaserBringsWhatItsTextPromises)
{
	int64_t last = 0;
	for(int cannon : {CannonLevel::X100, CannonLevel::X1000, CannonLevel::LAST_OF_EXTENDED_FORGE}) {
		Begin();
		server->account.Write(Saved::BEST_CANNON, cannon);
		// Begin gives a LASER2 only.
		server->account.Set(ItemId::LASER1, 1);

		Skill(SkillId::LASER1, "use");
		Skill(SkillId::LASER1, "shot");
		// Taken after the shot, so that only the 96 hits of the loop count.
		const int64_t before = server->account.Coins();
		for(int school = 0; school < 8; ++school) {
			const int first = Send("school_puffer_1");
			for(int i = 0; i < 12; ++i)
				Skill(SkillId::LASER1, "penetrate", {{"fId", first + i}});
		}

		const int64_t won = server->account.Coins() - before;
		// The cannons go from weak to strong, so each has to beat the one before it.
		EXPECT_GT(won, last);
		EXPECT_LE(won, 1'500'000);
		last = won;
	}
	EXPECT_GT(last, 1'000'000);
}

// The chance of a catch follows from a prize's average value: were it wrong, the fish would pay too much or too little.
TEST_F(ShotPriceTest, EachPrizeIsWorthWhatItSays)
{
	// The pig's pool grows again only after some catches.
	constexpr int VISITS = 80, CATCHES_PER_VISIT = 30;
	for(int cannon : {CannonLevel::X100, CannonLevel::LAST_OF_EXTENDED_FORGE}) {
		for(int kind : Config::fishes.rows.Keys()) {
			const TableLoot::Prize *prize = TableLoot::PrizeOf(kind);
			// Weapons pay later, when they are fired.
			if(!prize || Config::fishes.At(kind).weapon)
				continue;

			const TableSeats::Shot shot{.weaponId = cannon};
			double paid = 0, promised = 0;
			for(unsigned seed = 1; seed <= VISITS; ++seed) {
				// Begin would already sit down, but the room and the cannon have to be written
				// before "quick_start".
				StartServer(seed);
				Table().SetQuiet(true);
				server->account.Write(TestSettings::ROOM, RoomKind::CORAL_GARDEN);
				server->account.Write(Saved::BEST_CANNON, cannon);
				Ask("game", "quick_start");

				// Taking off the worth now and adding it after the catches leaves the gain: from
				// 50,000 to 62,000, paid grows by 12,000. Whatever sitting down brings is left
				// out.
				paid -= Worth();
				for(int i = 0; i < CATCHES_PER_VISIT; ++i) {
					// Asked anew before each catch, because the catches themselves can change what
					// the next one is worth, as with the pig's pool.
					promised += prize->averageValue(*server, shot) * double(shot.Cost());
					TableLoot::Caught caught{.seatId = OWN_SEAT, .kind = kind, .shot = shot, .items = Json::Array(), .isOwn = true};
					prize->give(*server, caught);
				}
				paid += Worth();
			}
			constexpr int CATCHES = VISITS * CATCHES_PER_VISIT;
			const Text file = prize->place.file_name();
			EXPECT_NEAR(paid / promised, 1, 0.2)
				<< file.substr(file.find("sandbox/")) << ":" << prize->place.line() << ": fish " << kind << " pays " << paid / CATCHES
				<< " coins on average, and its averageValue says " << promised / CATCHES << ", for shots of " << shot.Cost();
		}
	}
}

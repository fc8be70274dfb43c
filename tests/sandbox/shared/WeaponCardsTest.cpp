/*
 * Checks what weapon cards are worth when they are spent after the best cannon has grown from
 * X1000 to X10000. Cards from before the change keep their old value, unless they were bought,
 * while new ones have the value of the new cannon. The sums that Spend returns are compared with
 * the values that Economy names before and after the change.
 */
#include "sandbox/shared/WeaponCards.h"

#include "sandbox/Sandbox.h"
#include "sandbox/shared/Economy.h"
#include "tests/sandbox/GameTables.h"

using namespace std;
using namespace Rivu;

namespace {
struct WeaponCardsTest : GameTables {
	WeaponCardsTest()
	{
		for(int card : {ItemId::LASER1, ItemId::NBOMB, ItemId::SUPER_NBOMB})
			account.Set(card, 0);
		account.Write(Saved::BEST_CANNON, CannonLevel::X1000);
	}

	Sandbox server{"", [](const Json &) {}};
	Account &account = server.account;
};
}

TEST_F(WeaponCardsTest, KeepingCardsForAStrongerCannonGainsNothing)
{
	// Both values have to be read before SetBestCannon, which changes what ValueOfItem returns.
	const int64_t before = llround(Economy::ValueOfItem(account, ItemId::LASER1));
	const int64_t bomb = llround(Economy::ValueOfItem(account, ItemId::NBOMB));

	account.Set(ItemId::LASER1, 2);
	account.Set(ItemId::NBOMB, 9);
	Economy::SetBestCannon(account, CannonLevel::X10000);
	const int64_t after = llround(Economy::ValueOfItem(account, ItemId::LASER1));
	EXPECT_EQ(after, 10 * before);

	account.Add(ItemId::LASER1, 1);
	// The oldest cards go first. With an old value of v, the three calls return v, then v + 10v,
	// then 10v.
	EXPECT_EQ(WeaponCards::Spend(account, ItemId::LASER1), before);
	EXPECT_EQ(WeaponCards::Spend(account, ItemId::LASER1, 2), before + after) << "a new one";
	EXPECT_EQ(WeaponCards::Spend(account, ItemId::LASER1), after);

	account.Add(ItemId::NBOMB, 1);
	// Nine old bombs and a new one become one super bomb, which keeps their mixed value and isn't
	// worth ten new ones.
	server.Ask("game", "synthetic_bomb");
	EXPECT_EQ(account.Count(ItemId::SUPER_NBOMB), 1);
	EXPECT_EQ(WeaponCards::Spend(account, ItemId::SUPER_NBOMB), 9 * bomb + llround(Economy::ValueOfItem(account, ItemId::NBOMB)))
		<< "no more than those that it was made of";
}

TEST_F(WeaponCardsTest, OnlyBoughtItemsGrowWithTheCannon)
{
	const int64_t before = llround(Economy::ValueOfItem(account, ItemId::LASER1));
	account.Set(ItemId::LASER1, 3);
	WeaponCards::MarkBought(account, {{ItemId::LASER1, 2}});
	Economy::SetBestCannon(account, CannonLevel::X10000);
	// Two of the three cards were bought. The other one goes first at its old value, and the
	// bought two then pay the new one.
	EXPECT_EQ(WeaponCards::Spend(account, ItemId::LASER1), before);
	EXPECT_EQ(WeaponCards::Spend(account, ItemId::LASER1, 2), 2 * llround(Economy::ValueOfItem(account, ItemId::LASER1)));
	EXPECT_EQ(Economy::ValueOfItem(account, ItemId::LASER1), 10. * double(before));
}

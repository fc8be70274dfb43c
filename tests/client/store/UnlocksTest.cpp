/*
 * Checks which words Unlocks::By gives for an amount of diamonds: none for a small pack, then a
 * better cannon, then ever farther oceans.
 */
#include "client/store/Unlocks.h"

#include "tests/stage/CannonFixture.h"

using namespace std;
using namespace Rivu;

using UnlocksTest = CannonFixture;

TEST_F(UnlocksTest, PacksTellWhatTheirDiamondsUnlock)
{
	Enter("lobby", CannonLevel::X7000, 158);
	for(auto [diamonds, words] :
		{pair(60, ""), pair(400, "Cannon up to 8,000x"), pair(1600, "Opens Storm Ocean"), pair(20'000, "Opens Abyss")})
		EXPECT_EQ(Unlocks::By(diamonds), words);
	// From here on cannons cost crystals.
	Arrange(Me::weaponId) = CannonLevel::X10000;
	EXPECT_EQ(Unlocks::By(20'000), "");
}

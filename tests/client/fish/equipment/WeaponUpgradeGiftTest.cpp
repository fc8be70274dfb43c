/*
 * Buys an upgrade gift twice in a row and closes its window before the answer comes. The server
 * must charge once, and the cannon must reach both the player's data and the table; later the
 * wallet has to agree with the server's account.
 */
#include "client/fish/equipment/WeaponUpgradeGift.h"

#include "client/View.h"
#include "client/fish/equipment/UnlockFishRoomBox.h"
#include "client/store/offers/WeaponLevelUpOffer.h"
#include "client/ui/questions/MessageBox.h"
#include "client/wallet/HandlerPlayerProperty.h"
#include "tests/stage/CannonFixture.h"

using namespace std;
using namespace Rivu;

using WeaponUpgradeGiftTest = CannonFixture;

TEST_F(WeaponUpgradeGiftTest, AGiftIsPaidOnceAndItsCannonStandsOnTheTable)
{
	server->account.Set(CurrencyId::COUPONS, 2000);
	Enter("game", CannonLevel::X900, 5);
	int64_t coins = server->account.Coins();

	// Each window is pressed only if it is there, so the second call works whatever the first has
	// left open.
	auto buy = [] {
		if(Ref<NS_SLOTS::WeaponUpgradeGiftPanel> window = FindAny<NS_SLOTS::WeaponUpgradeGiftPanel>())
			window->OnGetRewardBtnClick();
		if(Ref<MessageBox> box = FindAny<MessageBox>())
			box->OnbtnOk();
	};

	WeaponLevelUpOffer::Show();
	ASSERT_TRUE(FindAny<NS_SLOTS::WeaponUpgradeGiftPanel>());
	App::Run(0.1f);
	// One gift takes 2000 - 1020 = 980 coupons; a second payment would be affordable and leave 40.
	buy();
	buy();

	// The payment is still under way when the player closes the window.
	FindAny<NS_SLOTS::WeaponUpgradeGiftPanel>()->OnBtnClose();
	App::Run(1);
	EXPECT_FALSE(FindAny<NS_SLOTS::WeaponUpgradeGiftPanel>());
	EXPECT_EQ(server->account.Count(CurrencyId::COUPONS), 1020);
	EXPECT_EQ(server->account.Coins(), coins + 37'500'000) << "by the cannon that it brings";
	EXPECT_EQ(Me::weaponId(), CannonLevel::X3000);
	EXPECT_EQ(Game::players.Me()->maxWeapon().weaponId, CannonLevel::X3000);

	// The rewards collect themselves, and the wallet counts them once.
	App::Run(20);
	EXPECT_EQ(HandlerPlayerProperty::gold(), server->account.Coins());
	EXPECT_EQ(HandlerPlayerProperty::conch(), 1020);
	EXPECT_TRUE(FindAny<UnlockFishRoomBox>());
}

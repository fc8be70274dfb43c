/*
 * Checks the box that announces the room opened by a better cannon: what its button does for a
 * player with too few coins, when a tap beside it closes it, and that a cannon reported twice is
 * announced once. The tests call the handlers of the box and let App::Run pass the time that it
 * needs to react.
 */
#include "client/fish/equipment/UnlockFishRoomBox.h"

#include "client/View.h"
#include "client/fish/equipment/WeaponUpgradeGift.h"
#include "client/fish/table/TableEvents.h"
#include "client/models/Destination.h"
#include "client/ui/questions/MessageBox.h"
#include "client/ui/windows/Popup.h"
#include "tests/stage/CannonFixture.h"

using namespace std;
using namespace Rivu;

using UnlockFishRoomBoxTest = CannonFixture;

TEST_F(UnlockFishRoomBoxTest, ANewRoomThatIsTooDearTellsItsPriceAndThePlayerStays)
{
	server->account.Set(CurrencyId::COINS, 5000);
	Enter("game", CannonLevel::X300, 0);
	Ref<UnlockFishRoomBox> box = Popup::Show<UnlockFishRoomBox>("ui_game_ui", "unlock_fishroom");
	box->Init(CannonLevel::X300);
	box->Go2Room();

	App::Run(1);
	EXPECT_TRUE(server->Feature<TableServer>().IsSeated());
	EXPECT_FALSE(FindAny<UnlockFishRoomBox>());
	ASSERT_TRUE(FindAny<MessageBox>());
	EXPECT_NE(FindAny<MessageBox>()->tips->text.find("10,000"), Text::npos);
	EXPECT_FALSE(Destination::SkipsLobby());
}

TEST_F(UnlockFishRoomBoxTest, ATapBesideItClosesTheNewsOfARoomOnceTheyAreRead)
{
	for(int weapon : {CannonLevel::X300, CannonLevel::X3000}) {
		Enter("game", weapon, 0);
		Ref<UnlockFishRoomBox> box = Popup::Show<UnlockFishRoomBox>("ui_game_ui", "unlock_fishroom");
		box->Init(weapon);
		auto tapBeside = [&] {
			box->node->Find("mask")->Get<Button>()->Press();
			App::Run(0.1f);
		};
		// The tap at 2 s is ignored. The next comes 3 s later, closes the box, and the Ref turns
		// false because its object is destroyed.
		App::Run(2);
		tapBeside();
		EXPECT_TRUE(box) << weapon;
		App::Run(3);
		tapBeside();
		EXPECT_FALSE(box) << weapon;
	}
}

// The table may report the new cannon before the shop does.
TEST_F(UnlockFishRoomBoxTest, TheRoomOfABoughtCannonIsAnnouncedOnce)
{
	Enter("game", CannonLevel::X2500, 0);
	Raise(CannonUpgraded{.seatId = Game::seatId(), .weaponId = CannonLevel::X3000});
	App::Run(15);
	ASSERT_TRUE(FindAny<UnlockFishRoomBox>());
	FindAny<UnlockFishRoomBox>()->CloseBtnEvent();

	// The same cannon is reported once more, this time through the player's own data and the gift
	// flag, so a second box would mean that the first was forgotten.
	Arrange(Me::weaponId) = CannonLevel::X3000;
	Arrange(WeaponLevelUpGiftData::isWeaponUpGift)[GIFT_3000] = true;
	EventCenter::Trigger("lottery_reward_ani_finish");
	App::Run(15);
	EXPECT_FALSE(FindAny<UnlockFishRoomBox>());
}

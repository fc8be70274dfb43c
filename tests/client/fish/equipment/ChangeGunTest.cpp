/*
 * Opens the page of cannon skins with a long list and checks that it scrolls to the skin that is
 * worn.
 */
#include "client/fish/equipment/ChangeGun.h"

#include "client/View.h"
#include "client/fish/table/Weapon.h"
#include "client/ui/windows/Popup.h"
#include "tests/stage/CannonFixture.h"

using namespace std;
using namespace Rivu;

using ChangeGunTest = CannonFixture;

TEST_F(ChangeGunTest, TheSkinThatIsWornIsInSight)
{
	Enter("lobby", CannonLevel::X900, 0);
	Arrange(Weapon::ShowGunList) = {1, 2, 3, 4, 11, 12, 13, 14, 15, 16, 17, 18};
	// The two skins are neighbours, ninth and tenth of the 12, yet the scroll position goes from 1
	// to 0 between them.
	for(auto [skin, place] : {pair(15, 1.f), {16, 0.f}}) {
		Arrange(Weapon::gunCrgId) = skin;
		Ref<ChangeGun> page = Asset::LoadPrefab<ChangeGun>(Popup::Root(), "ui_lobby", "changeGun");
		App::Run(0.7f);
		EXPECT_EQ(page->scrollGunChange->content->ChildCount(), 12);
		EXPECT_NEAR(page->scrollGunChange->Position().y, place, 0.01f) << skin;
		EXPECT_EQ(page->gunName->text, Config::Str("string_paotai" + to_string(skin)));
		DestroyNow(page->node);
	}
}

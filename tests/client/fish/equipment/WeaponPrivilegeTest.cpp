/*
 * Checks the offer of a weapon pack on the forge page: its contents, the tip shown while a finger
 * rests on an item, and the end of its countdown.
 */
#include "client/fish/equipment/WeaponPrivilege.h"

#include "client/View.h"
#include "client/fish/equipment/Equipment.h"
#include "client/fish/equipment/WeaponPromotion.h"
#include "client/ui/tips/ActivityTips.h"
#include "tests/stage/CannonFixture.h"

using namespace std;
using namespace Rivu;

// The constructor opens the forge page and keeps its WeaponPrivilege, so each test starts with the
// offer on screen.
struct WeaponPrivilegeTest : CannonFixture {
	WeaponPrivilegeTest()
	{
		Enter("lobby", CannonLevel::X12000, 0);
		Equipment::OpenAt(Equipment::FORGE_PAGE);
		App::Run(0.5f);
		privilege = FindAny<WeaponPrivilege>();
	}

	Ref<WeaponPrivilege> privilege;
};

TEST_F(WeaponPrivilegeTest, ThePackTellsWhatIsInIt)
{
	EXPECT_FALSE(privilege->scrollView->IsActive());
	privilege->OnBtnPromotion();
	Ref<WeaponPromotion> pack = FindAny<WeaponPromotion>();
	ASSERT_TRUE(pack);
	EXPECT_EQ(pack->counts.At(0)->text, "200");
	EXPECT_EQ(pack->counts.At(2)->text, "240M");

	Ref<ActivityTips> tips = FindAny<ActivityTips>();
	pack->pointer.At(0)->OnPointerDown({});
	EXPECT_TRUE(tips->bg->IsActive());
	EXPECT_EQ(tips->title->text, Config::Str("string_item3111"));
	pack->pointer.At(0)->OnPointerUp({});
	EXPECT_FALSE(tips->bg->IsActive());
}

TEST_F(WeaponPrivilegeTest, ThePackGoesASecondAfterItsCountdown)
{
	auto offer = New<MsgWeaponPrivilege>();
	offer->countdown = 1;
	// The event delivers the offer and Refresh then shows it, so the order matters.
	EventCenter::Trigger("weapon_privilege", {offer});
	privilege->Refresh();
	EXPECT_EQ(privilege->countdown->text, "00:00:01");

	// With a countdown of 1 the button outlives 1.5 s and is gone at 2.5 s.
	App::Run(1.5f);
	EXPECT_TRUE(privilege->btnPromotion->IsActive());
	App::Run(1);
	EXPECT_FALSE(privilege->btnPromotion->IsActive());
}

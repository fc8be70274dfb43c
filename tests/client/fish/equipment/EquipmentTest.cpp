/*
 * Sets static fields the way a script does, opens the equipment, and checks which page comes up.
 */
#include "client/fish/equipment/Equipment.h"

#include "client/View.h"
#include "client/fish/equipment/ForgeView.h"
#include "client/fish/equipment/WingView.h"
#include "client/net/CommonSender.h"
#include "client/net/NetSender.h"
#include "tests/stage/CannonFixture.h"

using namespace std;
using namespace Rivu;

using EquipmentTest = CannonFixture;

TEST_F(EquipmentTest, ScriptsChooseThePageOfTheEquipment)
{
	Enter("lobby", CannonLevel::X10000, 0);
	SetStatic("Rivu.Equipment", "showTap", "翅膀");
	NetSender::WeaponUnclockHall();
	App::Run(0.5f);
	EXPECT_TRUE(FindAny<WingView>());
	EXPECT_EQ(GetStatic("Rivu.Equipment", "showTap").As<Text>(), "") << "once only";
	// showTap is used up by the first opening. The page is closed here so that the second opening
	// starts anew and reads showForge.
	FindAny<Equipment>()->OnBtnClose();
	App::Run(0.5f);

	SetStatic("Rivu.Equipment", "showForge", true);
	NetSender::WeaponUnclockHall();
	App::Run(0.5f);
	EXPECT_TRUE(FindAny<ForgeView>());
}

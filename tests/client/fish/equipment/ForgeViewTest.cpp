#include "client/fish/equipment/ForgeView.h"

#include "client/View.h"
#include "client/core/ItemId.h"
#include "client/fish/equipment/Equipment.h"
#include "client/models/Bag.h"
#include "client/net/CommonSender.h"
#include "client/net/LocalServer.h"
#include "client/tables/Items.h"
#include "client/ui/questions/MessageBox.h"
#include "client/wallet/HandlerPlayerProperty.h"
#include "sandbox/account/TestSettings.h"
#include "sandbox/shared/ConfigTables.h"
#include "tests/stage/CannonFixture.h"

using namespace std;
using namespace Rivu;

using ForgeViewTest = CannonFixture;

TEST_F(ForgeViewTest, TheForgeTakesOncePerTryAndNothingForARefusal)
{
	server->account.Write(TestSettings::LUCK, 1);
	Enter("lobby", CannonLevel::X10000, 1000);
	Equipment::OpenAt(Equipment::FORGE_PAGE);
	App::Run(1);
	Ref<ForgeView> forge = FindAny<ForgeView>();
	Ref<Equipment> window = FindAny<Equipment>();
	ASSERT_TRUE(forge);

	auto expectSame = [&](int64_t diamonds, int64_t crystals, const char *cannon) {
		SCOPED_TRACE(cannon);
		EXPECT_EQ(Diamonds(), diamonds);
		EXPECT_EQ(HandlerPlayerProperty::diamond(), diamonds);
		EXPECT_EQ(window->textDiamond->text, to_string(diamonds));
		for(const char *crystal : CRYSTALS)
			EXPECT_EQ(server->account.Count(crystal), crystals);
		EXPECT_EQ(Bag::Count(ItemId::CRYSTAL_PURPLE), crystals);
		EXPECT_EQ(forge->curWeapon->text, cannon);
		EXPECT_TRUE(forge->btnForge->IsInteractable());
	};

	// Further taps, before the answer and during the forge animation.
	forge->btnForge->Press();
	forge->btnForge->Press();
	App::Run(1);
	forge->btnForge->Press();
	EXPECT_FALSE(forge->btnForge->IsInteractable());
	App::Run(5);
	expectSame(650, 32, "12,000");

	forge->btnForge->Press();
	App::Run(6);
	expectSame(225, 29, "13,500");

	// Crystals enough, but not the diamonds.
	forge->btnForge->Press();
	App::Run(0.5f);
	expectSame(225, 29, "13,500");

	// Without an answer the button becomes active again after a while.
	NetCenter::UseLocalServer(New<LocalServer>());
	forge->btnForge->Press();
	App::Run(5);
	EXPECT_FALSE(forge->btnForge->IsInteractable());
	App::Run(11);
	EXPECT_TRUE(forge->btnForge->IsInteractable());
	expectSame(225, 29, "13,500");
}

TEST_F(ForgeViewTest, TheForgeBuysAllMissingCrystalsWhateverTheBagBuysMeanwhile)
{
	Enter("lobby", CannonLevel::X10000, 100'000);
	for(const char *crystal : CRYSTALS)
		server->account.Set(crystal, 0);
	Equipment::OpenAt(Equipment::FORGE_PAGE);
	App::Run(1);

	FindAny<ForgeView>()->OnBtnForge();
	App::Run(1);
	Ref<MessageBox> question = FindAny<MessageBox>();
	ASSERT_TRUE(question);
	NetSender::BagBuyItem(1, Config::GetServeId(ItemId::FREEZE));
	question->OnbtnOk();
	App::Run(3);
	for(const char *crystal : CRYSTALS) {
		EXPECT_EQ(server->account.Count(crystal), ConfigTables::ReadCell("ct_weapon_upgrade", "purplecrystal", CannonLevel::X10000))
			<< crystal;
	}
}

TEST_F(ForgeViewTest, TheForgeOffersNothingToWhoHasTheStrongestCannon)
{
	Enter("lobby", CannonLevel::LAST_OF_EXTENDED_FORGE, 1200);
	Equipment::OpenAt(Equipment::FORGE_PAGE);
	App::Run(1);
	Ref<ForgeView> forge = FindAny<ForgeView>();
	ASSERT_TRUE(forge);
	EXPECT_TRUE(forge->btnForge->node->Get<Image>()->grey);
	EXPECT_EQ(forge->needDiamondText->text, "--");
}

TEST_F(ForgeViewTest, AFailedTryLeavesRawCrystalsThatMakeTheNextOneSafe)
{
	Enter("lobby", CannonLevel::X10000, 1500);
	server->account.Write(TestSettings::LUCK, 0);
	server->account.Set(Account::CRYSTAL_RAW, 10);
	Equipment::OpenAt(Equipment::FORGE_PAGE);
	App::Run(0.5f);

	Ref<ForgeView> forge = FindAny<ForgeView>();
	forge->OnBtnUseRawCrystal();
	EXPECT_FALSE(forge->selected->IsActive()) << "10 are too few";

	forge->OnBtnForge();
	App::Run(5);
	EXPECT_EQ(Me::weaponId, CannonLevel::X10000);
	EXPECT_EQ(forge->textRawNum->text, "20");

	// Exactly as many crystals as the forge needs.
	for(const char *crystal : CRYSTALS)
		server->account.Set(crystal, ConfigTables::ReadCell("ct_weapon_upgrade", "purplecrystal", CannonLevel::X10000));
	server->account.Set(Account::DIAMONDS, ConfigTables::ReadCell("ct_weapon_upgrade", "diamond", CannonLevel::X10000));
	App::Run(0.5f);
	forge->OnBtnUseRawCrystal();
	EXPECT_TRUE(forge->selected->IsActive());

	forge->OnBtnForge();
	App::Run(6);
	EXPECT_EQ(Me::weaponId, CannonLevel::X12000);
	EXPECT_EQ(forge->textRawNum->text, "0");
	EXPECT_EQ(Diamonds(), 0);
	EXPECT_EQ(HandlerPlayerProperty::diamond(), 0);
	EXPECT_FALSE(forge->selected->IsActive());
}

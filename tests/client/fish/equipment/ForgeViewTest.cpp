/*
 * Opens the forge at a chosen cannon and number of diamonds, presses its button and compares the
 * client with the sandbox account. The client shows prices and balances, while the account on the
 * server decides what a try costs and whether it succeeds; TestSettings::LUCK sets the outcome, 1
 * for success and 0 for failure. Account entries are written before the page opens, or are
 * followed by App::Run so that the client hears of them.
 */
#include "client/fish/equipment/ForgeView.h"

#include "client/View.h"
#include "client/core/ItemId.h"
#include "client/core/Numbers.h"
#include "client/fish/equipment/Equipment.h"
#include "client/models/Bag.h"
#include "client/net/LocalServer.h"
#include "client/tables/Items.h"
#include "client/tables/Weapons.h"
#include "client/ui/questions/MessageBox.h"
#include "client/wallet/HandlerPlayerProperty.h"
#include "sandbox/account/TestSettings.h"
#include "tests/stage/CannonFixture.h"

using namespace std;
using namespace Rivu;

struct ForgeViewTest : CannonFixture {
	void OpenForge(int weaponId, int64_t diamonds)
	{
		Enter("lobby", weaponId, diamonds);
		Equipment::OpenAt(Equipment::FORGE_PAGE);
		App::Run(1);
	}
};

// The forge never fails here.
struct ForgingTest : ForgeViewTest {
	static constexpr float SHOW_SECONDS = 6;
	// What the first two cannons cost.
	static constexpr int64_t FIRST_PRICE = 350, SECOND_PRICE = 425;
	static constexpr int64_t CRYSTALS_AT_FIRST = 35, CRYSTALS_PER_CANNON = 3;

	void Open(int64_t diamonds)
	{
		server->account.Write(TestSettings::LUCK, 1);
		OpenForge(CannonLevel::X10000, diamonds);
		forge = FindAny<ForgeView>();
		ASSERT_TRUE(forge);
	}

	// The player sees what the account says.
	void ExpectForged(int cannons, const char *cannon, int64_t diamondsLeft) const
	{
		// From 35 crystals of a kind at first, one cannon leaves 32 and two leave 29.
		const int64_t crystals = CRYSTALS_AT_FIRST - cannons * CRYSTALS_PER_CANNON;
		EXPECT_EQ(Diamonds(), diamondsLeft);
		EXPECT_EQ(HandlerPlayerProperty::diamond(), diamondsLeft);
		EXPECT_EQ(FindAny<Equipment>()->textDiamond->text, Numbers::Format(diamondsLeft));
		for(int crystal : CRYSTALS)
			EXPECT_EQ(server->account.Count(crystal), crystals);
		EXPECT_EQ(Bag::Count(ItemId::CRYSTAL_PURPLE), crystals);
		EXPECT_EQ(forge->curWeapon->text, cannon);
		EXPECT_TRUE(forge->btnForge->IsInteractable());
	}

	Ref<ForgeView> forge;
};

TEST_F(ForgingTest, TakesOnceHoweverOftenThePlayerTaps)
{
	Open(1000);
	// Two presses come at once and a third after a second, while the show of the first still runs.
	// Only one price may go: 1,000 - 350 leaves 650 diamonds, and the second cannon later leaves
	// 225.
	for(int tap = 0; tap < 2; ++tap)
		forge->btnForge->Press();
	App::Run(1);
	forge->btnForge->Press();
	EXPECT_FALSE(forge->btnForge->IsInteractable());
	App::Run(SHOW_SECONDS);
	ExpectForged(1, "12,000", 1000 - FIRST_PRICE);

	forge->btnForge->Press();
	App::Run(SHOW_SECONDS);
	ExpectForged(2, "13,500", 1000 - FIRST_PRICE - SECOND_PRICE);
}

TEST_F(ForgingTest, TakesNothingWhenTheDiamondsDoNotSuffice)
{
	Open(FIRST_PRICE - 1);
	forge->btnForge->Press();
	App::Run(0.5f);
	ExpectForged(0, "10,000", FIRST_PRICE - 1);
}

TEST_F(ForgingTest, TheButtonIsFreeAfterAWhileWithoutAnAnswer)
{
	Open(1000);
	// This server leaves the request unanswered. The button has to stay locked at 5 seconds, and
	// to be free again by 16 at the latest; the account of the sandbox is untouched.
	NetCenter::UseLocalServer(New<LocalServer>());
	forge->btnForge->Press();
	App::Run(5);
	EXPECT_FALSE(forge->btnForge->IsInteractable());
	App::Run(11);
	EXPECT_TRUE(forge->btnForge->IsInteractable());
	ExpectForged(0, "10,000", 1000);
}

TEST_F(ForgeViewTest, TheForgeBuysTheCrystalsThatItsQuestionHasNamed)
{
	constexpr int64_t DIAMONDS = 100'000;
	Enter("lobby", CannonLevel::X10000, DIAMONDS);
	for(int crystal : CRYSTALS)
		server->account.Set(crystal, 0);
	Equipment::OpenAt(Equipment::FORGE_PAGE);
	App::Run(1);

	FindAny<ForgeView>()->OnBtnForge();
	App::Run(1);
	Ref<MessageBox> question = FindAny<MessageBox>();
	ASSERT_TRUE(question);
	// Another crystal comes while the player reads.
	server->account.Add(ItemId::CRYSTAL_RED, 1);
	App::Run(0.5f);
	question->OnbtnOk();
	App::Run(3);

	const int needed = Config::forges.At(CannonLevel::X10000).purplecrystal;
	// The purchase keeps to the amounts that the question named, so the red crystal that came
	// meanwhile is left over as one more than needed. The diamonds pay for the named amounts of
	// four kinds, and the bought crystals aren't spent yet.
	EXPECT_EQ(server->account.Count(ItemId::CRYSTAL_RED), needed + 1);
	EXPECT_EQ(server->account.Count(ItemId::CRYSTAL_PURPLE), needed);
	EXPECT_EQ(Diamonds(), DIAMONDS - 4 * needed * Config::items.Get(ItemId::CRYSTAL_RED, &Config::Item::price));
}

TEST_F(ForgeViewTest, TheForgeOffersNothingToWhoHasTheStrongestCannon)
{
	OpenForge(CannonLevel::LAST_OF_EXTENDED_FORGE, 1200);
	Ref<ForgeView> forge = FindAny<ForgeView>();
	ASSERT_TRUE(forge);
	EXPECT_TRUE(forge->btnForge->node->Get<Image>()->grey);
	EXPECT_EQ(forge->needDiamondText->text, "--");
}

TEST_F(ForgeViewTest, AFailedTryLeavesRawCrystalsThatMakeTheNextOneSafe)
{
	Enter("lobby", CannonLevel::X10000, 1500);
	server->account.Write(TestSettings::LUCK, 0);
	server->account.Set(ItemId::CRYSTAL_RAW, 10);
	Equipment::OpenAt(Equipment::FORGE_PAGE);
	App::Run(0.5f);

	Ref<ForgeView> forge = FindAny<ForgeView>();
	forge->OnBtnUseRawCrystal();
	EXPECT_FALSE(forge->selected->IsActive()) << "10 are too few";

	forge->OnBtnForge();
	App::Run(5);
	EXPECT_EQ(Me::weaponId(), CannonLevel::X10000);
	// The failed try adds 10 raw crystals to the 10 there were, and with 20 they can be chosen.
	EXPECT_EQ(forge->textRawNum->text, "20");

	// Exactly as many crystals as the forge needs.
	for(int crystal : CRYSTALS)
		server->account.Set(crystal, Config::forges.At(CannonLevel::X10000).purplecrystal);
	server->account.Set(CurrencyId::DIAMONDS, Config::forges.At(CannonLevel::X10000).diamond);
	App::Run(0.5f);
	forge->OnBtnUseRawCrystal();
	EXPECT_TRUE(forge->selected->IsActive());

	// LUCK is still 0, so it's the raw crystals that make this try succeed. They are used up and
	// the choice is cleared.
	forge->OnBtnForge();
	App::Run(6);
	EXPECT_EQ(Me::weaponId(), CannonLevel::X12000);
	EXPECT_EQ(forge->textRawNum->text, "0");
	EXPECT_EQ(Diamonds(), 0);
	EXPECT_EQ(HandlerPlayerProperty::diamond(), 0);
	EXPECT_FALSE(forge->selected->IsActive());
}

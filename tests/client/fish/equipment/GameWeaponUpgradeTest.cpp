/*
 * Buys better cannons at the table through the upgrade panel and compares the client's view with
 * the sandbox account afterwards. Diamonds are set by Enter, and other entries are written to the
 * account beforehand. A tap on the open panel buys or, without enough diamonds, leads to an offer
 * or a question, and App::Run gives the server time to answer. The last test goes without the
 * panel and asks by NetSender, so that the answer can be lost.
 */
#include "client/fish/equipment/GameWeaponUpgrade.h"

#include "client/View.h"
#include "client/fish/equipment/WeaponUpgradeGift.h"
#include "client/fish/panels/PlayerTips.h"
#include "client/fish/table/TableEvents.h"
#include "client/fish/table/TableSender.h"
#include "client/player/PlayerEvents.h"
#include "client/ui/questions/MessageBox.h"
#include "client/wallet/HandlerPlayerProperty.h"
#include "engine/system/Input.h"
#include "sandbox/NetworkFaults.h"
#include "sandbox/shared/ConfigTables.h"
#include "tests/stage/CannonFixture.h"

using namespace std;
using namespace Rivu;

using GameWeaponUpgradeTest = CannonFixture;

TEST_F(GameWeaponUpgradeTest, TwoTapsAtTheTableBuyOneCannon)
{
	// The next cannon costs 68 diamonds, the one after it 78.
	Enter("game", CannonLevel::X800, 150);
	Ref<GameWeaponUpgrade> panel = FindAny<GameWeaponUpgrade>();
	ASSERT_TRUE(panel);
	EXPECT_TRUE(panel->goldGo->IsActive());

	int64_t coins = server->account.Coins();
	panel->OnClickPanel();
	panel->OnClickPanel();
	// The second tap comes before the first is answered and must not buy again: 150 - 68 leaves 82
	// diamonds, while two cannons would leave 4.
	App::Run(4);

	EXPECT_EQ(Game::players.Me()->maxWeapon().weaponId, CannonLevel::X900);
	EXPECT_EQ(Diamonds(), 82);
	EXPECT_EQ(HandlerPlayerProperty::diamond(), 82);
	EXPECT_EQ(server->account.Coins(), coins + 18000);
	EXPECT_EQ(HandlerPlayerProperty::gold(), server->account.Coins());
	EXPECT_EQ(panel->textMulpitle->text, "1,000");

	panel->OnClickPanel();
	App::Run(4);
	EXPECT_EQ(Diamonds(), 4);
	EXPECT_EQ(HandlerPlayerProperty::diamond(), 4);
	EXPECT_TRUE(panel->diamonGo->IsActive());
	EXPECT_FALSE(panel->goldGo->IsActive());
}

// The five steps cost 4, 4, 6, 6 and 8 diamonds; the next one costs 8 more. The finger stays on the button.
TEST_F(GameWeaponUpgradeTest, HoldingTheButtonBuysAllAffordableCannons)
{
	// The five steps cost 28 of the 35 diamonds, and the 7 left don't pay for another. Letting go
	// after 1.5 seconds ends the buying at X30, so the finger has to stay for the rest.
	for(auto [seconds, then, coins] : {tuple{10.f, CannonLevel::X60, "10,000"}, {1.5f, CannonLevel::X30, "2,500"}}) {
		SCOPED_TRACE(seconds);
		Enter("game", CannonLevel::FIRST, 35);
		Ref<GameWeaponUpgrade> panel = FindAny<GameWeaponUpgrade>();
		ASSERT_TRUE(panel);
		EXPECT_NE(panel->textHold->text.find("60"), Text::npos);

		stage.PaintFrames();
		App::Run(3);
		// Here the finger rests on the bar.
		Vec2 finger = Touch::ToScreen(*panel->slider->node);
		Input::Press(finger);
		App::Run(seconds);
		Input::Release(finger);
		App::Run(3);

		EXPECT_EQ(Game::players.Me()->maxWeapon().weaponId, then);
		EXPECT_EQ(HandlerPlayerProperty::diamond(), Diamonds());
		EXPECT_EQ(FindAny<PlayerTips>()->reward->text, coins) << "what all steps have brought";
	}
}

TEST_F(GameWeaponUpgradeTest, ABetterCannonDoesNotRaiseTheBetUnasked)
{
	constexpr int BEST = CannonLevel::X800;
	// The bet goes up just when the player fires his best cannon and can pay for many shots of the
	// next: 9,000 suffice and 100 don't. Whoever fires a lesser one keeps it, even with coins for
	// 9,000 shots.
	for(auto [fires, shots, then] : {tuple{CannonLevel::X200, 9000, CannonLevel::X200}, {BEST, 9000, BEST + 1}, {BEST, 100, BEST}}) {
		SCOPED_TRACE(fires);
		server->account.Write(Saved::LAST_CANNON, fires);
		server->account.Set(CurrencyId::COINS, shots * ConfigTables::WeaponCost(BEST + 1));
		Enter("game", BEST, 80);

		FindAny<GameWeaponUpgrade>()->OnClickPanel();
		App::Run(3);
		EXPECT_EQ(Game::players.Me()->maxWeapon().weaponId, BEST + 1);
		EXPECT_EQ(Game::players.Me()->curWeapon().weaponId, then);
		EXPECT_EQ(server->Feature<TableServer>().seats.At(Game::seatId()).weaponId, then);
	}
}

TEST_F(GameWeaponUpgradeTest, ThePriceOfTheNextCannonStaysUntilThePlayerFiresOn)
{
	Enter("game", CannonLevel::X100, 3);
	Ref<GameWeaponUpgrade> card = FindAny<GameWeaponUpgrade>();
	card->OnClickWeapon();
	App::Run(12);
	EXPECT_TRUE(card->panel->IsOpenByPlayer());
	auto fire = [&](int shots) {
		for(int i = 0; i < shots; ++i, App::Run(0.5f))
			Raise(PlayerFired{.userId = Me::userId()});
	};
	fire(1);
	EXPECT_FALSE(card->panel->IsOpenByPlayer()) << "it has gone, and covers no fish";

	card->OnClickWeapon();
	fire(1);
	card->OnClickPanel();
	App::Run(1);
	EXPECT_FALSE(FindAny<NS_SLOTS::WeaponUpgradeGiftPanel>()) << "a shot at a fish below it";
	EXPECT_FALSE(FindAny<MessageBox>());
}

TEST_F(GameWeaponUpgradeTest, WhoLacksDiamondsIsToldSoWhenTheGiftHasGone)
{
	Enter("game", CannonLevel::X900, 5);
	Ref<GameWeaponUpgrade> panel = FindAny<GameWeaponUpgrade>();
	ASSERT_TRUE(panel && WeaponLevelUpGiftData::CurrentOffer());

	// Client and sandbox have clocks of their own, and both must go on by 3,601 seconds for the
	// offer to lapse.
	Clock::Freeze(Clock::UnixMillis() + 3601 * 1000);
	Sandbox::SkipTime(3601);
	ASSERT_FALSE(WeaponLevelUpGiftData::CurrentOffer());

	panel->PanelAppare();
	panel->OnClickPanel();
	App::Run(1);
	EXPECT_FALSE(FindAny<MessageBox>()) << "it has come by itself, and the tap was meant for the water";

	panel->OnClickWeapon();
	panel->OnClickPanel();
	App::Run(1);
	EXPECT_FALSE(FindAny<NS_SLOTS::WeaponUpgradeGiftPanel>());
	ASSERT_TRUE(FindAny<MessageBox>());
	EXPECT_EQ(FindAny<MessageBox>()->tips->text, Config::Str("string_shop_for_diamonds"));
}

TEST_F(GameWeaponUpgradeTest, AnUpgradeWhoseAnswerWasLostIsToldByTheServersState)
{
	// The listener captures nothing, so it needs a static, and that keeps its value if the test is
	// repeated, hence the reset.
	static int foundCount;
	foundCount = 0;
	EventCenter::Listen(BetterCannonFound::EVENT, [](const Args &) { ++foundCount; });
	auto sendState = [&] {
		server->SendAnswerFile("game_data");
		App::Run(0.3f);
		return foundCount;
	};

	Enter("game", CannonLevel::X100, 5000);
	EXPECT_EQ(sendState(), 0);
	// The player was on another device.
	server->account.Write(Saved::BEST_CANNON, CannonLevel::X200);
	EXPECT_EQ(sendState(), 0);

	NetworkFaults::SetFault("gup", NetworkFaults::Fault::LOST);
	NetSender::WeaponUpgrade();
	App::Run(1);
	NetworkFaults::ClearFaults();
	// The server has carried out the upgrade though its answer never came, so the next state
	// reveals the better cannon and raises the event. A second state brings no news, and the count
	// stays at 1.
	EXPECT_EQ(sendState(), 1);
	EXPECT_EQ(sendState(), 1);
}

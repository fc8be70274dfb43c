/*
 * Runs the client against a Sandbox server held by the fixture and checks what a player sees and
 * pays around cannons, the forge, gifts, skins and wings. Enter fills the server's account,
 * connects the client, sends the first answers and opens the scene. Tests then call the handlers
 * of the windows, let App::Run pass the time that answers and animations need, and compare the
 * server's account with the client's wallet and the text on screen. Client statics outlive a test,
 * so the fixture resets some of them at the end.
 */
#include "client/View.h"
#include "client/core/CannonId.h"
#include "client/core/ItemId.h"
#include "client/core/RoomId.h"
#include "client/fish/equipment/ChangeGun.h"
#include "client/fish/equipment/Equipment.h"
#include "client/fish/equipment/ForgeView.h"
#include "client/fish/equipment/GameWeaponUpgrade.h"
#include "client/fish/equipment/UnlockFishRoomBox.h"
#include "client/fish/equipment/WeaponUpgradeGift.h"
#include "client/fish/equipment/WingView.h"
#include "client/fish/panels/PlayerTips.h"
#include "client/fish/play/Logic.h"
#include "client/fish/table/Game.h"
#include "client/fish/table/TableEvents.h"
#include "client/fish/table/TableSender.h"
#include "client/fish/table/Weapon.h"
#include "client/fish/table/Wing.h"
#include "client/models/Bag.h"
#include "client/models/GameConfig.h"
#include "client/models/RoomList.h"
#include "client/net/LocalServer.h"
#include "client/net/NetCenter.h"
#include "client/net/NetSender.h"
#include "client/player/Me.h"
#include "client/store/StoreGoods.h"
#include "client/ui/ActivityTips.h"
#include "client/ui/MessageBox.h"
#include "client/ui/Popup.h"
#include "client/wallet/HandlerPlayerProperty.h"
#include "engine/core/Clock.h"
#include "engine/system/Input.h"
#include "sandbox/account/Staging.h"
#include "sandbox/shared/ConfigTables.h"
#include "sandbox/table/TableServer.h"
#include "tests/stage/Arrange.h"
#include "tests/stage/Stage.h"

using namespace std;
using namespace Rivu;
using Wallet = HandlerPlayerProperty;

namespace {
constexpr const char *CRYSTALS[] = {Account::CRYSTAL_PURPLE, Account::CRYSTAL_BLUE, Account::CRYSTAL_YELLOW, Account::CRYSTAL_RED};
}

// The player's cannon, with a server that keeps the balances.
struct Growth : testing::Test {
	// Now() counts seconds and the clock milliseconds. Members are built before this body runs, so
	// the server exists and both sides start at the same moment.
	Growth() { Clock::Freeze(int64_t(server->Now() * 1000)); }

	~Growth() override
	{
		// This body runs before the members are destroyed, so the net lets go of the server while
		// it still exists. The cannon is static and would carry over into the next test.
		NetCenter::UseLocalServer(nullptr);
		Game::Release();
		Arrange(Me::weaponId) = CannonId::FIRST;
	}

	// May be called again within a test, as the loops below do: cannon, diamonds and the 35 of
	// each crystal are then set anew. Coins, coupons and the last cannon fired stay as they are,
	// so a test sets those itself.
	void Enter(const Text &scene, int weaponId, int64_t diamonds)
	{
		stage.SetPainting(false);
		server->account.Write(Notes::BEST_CANNON, weaponId);
		server->account.Set(Account::DIAMONDS, diamonds);
		for(const char *crystal : CRYSTALS)
			server->account.Set(crystal, 35);
		server->Feature<TableServer>().SetQuiet(true);

		NetCenter::UseLocalServer(server);
		for(const char *file : {"user_info", "game_data", "room_list"})
			server->SendAnswerFile(file);
		App::Run(0.3f);
		stage.Enter(scene);
		App::Run(0.5f);
	}

	// The server's own count. Wallet::diamond() is the client's copy, and comparing both shows
	// that an answer was counted once.
	int64_t Diamonds() const { return server->account.Count(Account::DIAMONDS); }

	Stage stage;
	Obj<Sandbox> server = New<Sandbox>();
};

// The successes cost 1000 - 650 = 350 and 650 - 225 = 425 diamonds, and 3 of each crystal both
// times. If the extra taps counted, the first check would already find less.
TEST_F(Growth, TheForgeTakesOncePerTryAndNothingForARefusal)
{
	server->account.Write(Staging::LUCK, 1);
	Enter("lobby", CannonId::X10000, 1000);
	Equipment::OpenAt(Equipment::FORGE_PAGE);
	App::Run(1);
	Ref<ForgeView> forge = FindAny<ForgeView>();
	Ref<Equipment> window = FindAny<Equipment>();
	ASSERT_TRUE(forge);

	// Compares the balance wherever it is kept or shown. It also wants the button active again, so
	// call it only when the last try is over.
	auto expectSame = [&](int64_t diamonds, int64_t crystals, const char *cannon) {
		SCOPED_TRACE(cannon);
		EXPECT_EQ(Diamonds(), diamonds);
		EXPECT_EQ(Wallet::diamond(), diamonds);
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
	// The bare LocalServer leaves the request unanswered: the button is still locked after 5 s and
	// free by 5 + 11 = 16 s, with nothing taken.
	App::Run(5);
	EXPECT_FALSE(forge->btnForge->IsInteractable());
	App::Run(11);
	EXPECT_TRUE(forge->btnForge->IsInteractable());
	expectSame(225, 29, "13,500");
}

// Scripts leave their wish in statics of Rivu.Equipment before the window opens. showTap is
// emptied once it has been used, so the next opening is not sent to the same page again.
TEST_F(Growth, ScriptsChooseThePageOfTheEquipment)
{
	Enter("lobby", CannonId::X10000, 0);
	SetStatic("Rivu.Equipment", "showTap", "翅膀");
	NetSender::WeaponUnclockHall();
	App::Run(0.5f);
	EXPECT_TRUE(FindAny<WingView>());
	EXPECT_EQ(GetStatic("Rivu.Equipment", "showTap").As<Text>(), "") << "once only";
	FindAny<Equipment>()->OnBtnClose();
	App::Run(0.5f);

	SetStatic("Rivu.Equipment", "showForge", true);
	NetSender::WeaponUnclockHall();
	App::Run(0.5f);
	EXPECT_TRUE(FindAny<ForgeView>());
}

// With the last cannon there is no next price to show, so the button is grey even though 1200
// diamonds are at hand.
TEST_F(Growth, TheForgeOffersNothingToWhoHasTheStrongestCannon)
{
	Enter("lobby", CannonId::LAST_OF_EXTENDED_FORGE, 1200);
	Equipment::OpenAt(Equipment::FORGE_PAGE);
	App::Run(1);
	Ref<ForgeView> forge = FindAny<ForgeView>();
	ASSERT_TRUE(forge);
	EXPECT_TRUE(forge->btnForge->node->Get<Image>()->grey);
	EXPECT_EQ(forge->needDiamondText->text, "--");
}

// A failed try adds 10 raw crystals, so 10 become 20, and 20 make the next try certain and are
// used up by it. LUCK stays at 0 throughout, so the later success can come only from them.
TEST_F(Growth, AFailedTryLeavesRawCrystalsThatMakeTheNextOneSafe)
{
	Enter("lobby", CannonId::X10000, 1500);
	server->account.Write(Staging::LUCK, 0);
	server->account.Set(Account::CRYSTAL_RAW, 10);
	Equipment::OpenAt(Equipment::FORGE_PAGE);
	App::Run(0.5f);

	Ref<ForgeView> forge = FindAny<ForgeView>();
	forge->OnBtnUseRawCrystal();
	EXPECT_FALSE(forge->selected->IsActive()) << "10 are too few";

	forge->OnBtnForge();
	App::Run(5);
	EXPECT_EQ(Me::weaponId, CannonId::X10000);
	EXPECT_EQ(forge->textRawNum->text, "20");

	// Exactly as many crystals as the forge needs.
	for(const char *crystal : CRYSTALS)
		server->account.Set(crystal, ConfigTables::ReadCell("ct_weapon_upgrade", "purplecrystal", CannonId::X10000));
	// Having exactly the price catches a comparison that wants more than enough, and the balance
	// must end at 0.
	server->account.Set(Account::DIAMONDS, ConfigTables::ReadCell("ct_weapon_upgrade", "diamond", CannonId::X10000));
	App::Run(0.5f);
	forge->OnBtnUseRawCrystal();
	EXPECT_TRUE(forge->selected->IsActive());

	forge->OnBtnForge();
	App::Run(6);
	EXPECT_EQ(Me::weaponId, CannonId::X12000);
	EXPECT_EQ(forge->textRawNum->text, "0");
	EXPECT_EQ(Diamonds(), 0);
	EXPECT_EQ(Wallet::diamond(), 0);
	EXPECT_FALSE(forge->selected->IsActive());
}

TEST_F(Growth, TwoTapsAtTheTableBuyOneCannon)
{
	// The next cannon costs 68 diamonds, the one after it 78.
	Enter("game", CannonId::X800, 150);
	Ref<GameWeaponUpgrade> panel = FindAny<GameWeaponUpgrade>();
	ASSERT_TRUE(panel);
	EXPECT_TRUE(panel->goldGo->IsActive());

	int64_t coins = server->account.Coins();
	// Both taps come before App::Run, so the second meets a request without an answer. One
	// purchase leaves 150 - 68 = 82 diamonds; a second would leave 82 - 78 = 4, which the single
	// tap further down does.
	panel->OnClickPanel();
	panel->OnClickPanel();
	App::Run(4);

	EXPECT_EQ(Game::players.Me()->maxWeapon().weaponId, CannonId::X900);
	EXPECT_EQ(Diamonds(), 82);
	EXPECT_EQ(Wallet::diamond(), 82);
	EXPECT_EQ(server->account.Coins(), coins + 18000);
	EXPECT_EQ(Wallet::gold(), server->account.Coins());
	EXPECT_EQ(panel->textMulpitle->text, "1,000x cannon");

	panel->OnClickPanel();
	App::Run(4);
	EXPECT_EQ(Diamonds(), 4);
	EXPECT_EQ(Wallet::diamond(), 4);
	EXPECT_TRUE(panel->diamonGo->IsActive());
	EXPECT_FALSE(panel->goldGo->IsActive());
}

// The five steps cost 4, 4, 6, 6 and 8 diamonds; the next one costs 8 more. The finger stays on the button.
TEST_F(Growth, HoldingTheButtonBuysAllAffordableCannons)
{
	// The steps add up to 4 + 4 + 6 + 6 + 8 = 28 of the 35 diamonds, and the 7 left are short of
	// the next 8, so ten seconds end at 60x. Letting go after 1.5 s stops at 30x.
	for(auto [seconds, then, coins] : {tuple{10.f, CannonId::X60, "10,000"}, {1.5f, CannonId::X30, "2,500"}}) {
		SCOPED_TRACE(seconds);
		Enter("game", CannonId::FIRST, 35);
		Ref<GameWeaponUpgrade> panel = FindAny<GameWeaponUpgrade>();
		ASSERT_TRUE(panel);
		EXPECT_NE(panel->textHold->text.find("60"), Text::npos);

		stage.SetPainting(true);
		App::Run(1);
		// Here the finger rests on the bar.
		Vec2 finger = Touch::ToScreen(*panel->slider->node);
		Input::Press(finger);
		App::Run(seconds);
		Input::Release(finger);
		App::Run(3);

		EXPECT_EQ(Game::players.Me()->maxWeapon().weaponId, then);
		EXPECT_EQ(Wallet::diamond(), Diamonds());
		EXPECT_EQ(FindAny<PlayerTips>()->reward->text, coins) << "what all steps have brought";
	}
}

TEST_F(Growth, ABetterCannonDoesNotRaiseTheBetUnasked)
{
	constexpr int BEST = CannonId::X800;
	// The bet moves up only if the player was firing his best cannon and has coins enough for the
	// new one. X200 stays even with coins for 9000 shots; X800 moves up with 9000 shots but stays
	// with 100.
	for(auto [fires, shots, then] : {tuple{CannonId::X200, 9000, CannonId::X200}, {BEST, 9000, BEST + 1}, {BEST, 100, BEST}}) {
		SCOPED_TRACE(fires);
		server->account.Write(Notes::LAST_CANNON, fires);
		server->account.Set(Account::COINS, shots * ConfigTables::WeaponCost(BEST + 1));
		Enter("game", BEST, 80);

		FindAny<GameWeaponUpgrade>()->OnClickPanel();
		App::Run(3);
		EXPECT_EQ(Game::players.Me()->maxWeapon().weaponId, BEST + 1);
		EXPECT_EQ(Game::players.Me()->curWeapon().weaponId, then);
		EXPECT_EQ(server->Feature<TableServer>().seats.At(Game::seatId).weaponId, then);
	}
}

// The 5000 coins are short of the 10,000 that the message names, so Go2Room closes the box and the
// player keeps his seat.
TEST_F(Growth, ANewRoomThatHeCannotPayTellsItsPriceAndHeStays)
{
	server->account.Set(Account::COINS, 5000);
	Enter("game", CannonId::X300, 0);
	Ref<UnlockFishRoomBox> box = Popup::Show<UnlockFishRoomBox>("ui_game_ui", "unlock_fishroom");
	box->Init(CannonId::X300);
	box->Go2Room();

	App::Run(1);
	EXPECT_TRUE(server->Feature<TableServer>().IsSeated());
	EXPECT_FALSE(FindAny<UnlockFishRoomBox>());
	ASSERT_TRUE(FindAny<MessageBox>());
	EXPECT_NE(FindAny<MessageBox>()->tips->text.find("10,000"), Text::npos);
	EXPECT_FALSE(RoomList::GoesOn());
}

TEST_F(Growth, APadlockLeadsToTheStepThatIsMissing)
{
	// The price from 8,000x to 9,000x.
	constexpr int NEEDED = 608;
	// With 608 diamonds OK buys the cannon and leads to a seat in the room; with 607 the box names
	// the 1 that is missing and OK opens the store.
	for(int diamonds : {NEEDED, NEEDED - 1}) {
		Enter("lobby", CannonId::X8000, diamonds);
		Logic::EnterRoom(RoomId::STORM_OCEAN, Logic::ANOTHER_TABLE);
		ASSERT_TRUE(FindAny<MessageBox>()) << diamonds;
		EXPECT_NE(FindAny<MessageBox>()->tips->text.find(diamonds < NEEDED ? "You need 1 more" : "608 diamonds"), Text::npos);

		FindAny<MessageBox>()->OnbtnOk();
		App::Run(10);
		EXPECT_EQ(server->Feature<TableServer>().IsSeated(), diamonds == NEEDED);
		EXPECT_EQ(Popup::IsOpen("SlotsStore"), diamonds < NEEDED);
		// The first pass ends at a table; the second has to begin without a seat.
		NetSender::LeaveGame();
		App::Run(1);
	}
}

TEST_F(Growth, PacksTellWhatTheirDiamondsUnlock)
{
	Enter("lobby", CannonId::X7000, 158);
	// At 7,000x with 158 diamonds a pack of 60 earns no words and one of 400 names a cannon.
	// Larger packs name a room instead.
	for(auto [diamonds, words] :
		{pair(60, ""), pair(400, "Cannon up to 8,000x"), pair(1600, "Opens Storm Ocean"), pair(20'000, "Opens Abyss")})
		EXPECT_EQ(StoreGoods::UnlockedBy(diamonds), words);
	// From here on cannons cost crystals.
	Arrange(Me::weaponId) = CannonId::X10000;
	EXPECT_EQ(StoreGoods::UnlockedBy(20'000), "");
}

TEST_F(Growth, ATapBesideItClosesTheNewsOfARoomOnceTheyAreRead)
{
	for(int weapon : {CannonId::X300, CannonId::X3000}) {
		Enter("game", weapon, 0);
		Ref<UnlockFishRoomBox> box = Popup::Show<UnlockFishRoomBox>("ui_game_ui", "unlock_fishroom");
		box->Init(weapon);
		// The tap 2 s after opening must do nothing; the one about 5 s after it closes the box,
		// and the Ref turns false.
		for(bool isRead : {false, true}) {
			App::Run(isRead ? 3 : 2);
			box->node->Find("mask")->Get<Button>()->Press();
			App::Run(0.1f);
			EXPECT_EQ(bool(box), !isRead) << weapon;
		}
	}
}

TEST_F(Growth, ThePriceOfTheNextCannonStaysUntilHeFiresOn)
{
	Enter("game", CannonId::X100, 3);
	Ref<GameWeaponUpgrade> card = FindAny<GameWeaponUpgrade>();
	card->OnClickWeapon();
	App::Run(12);
	EXPECT_TRUE(card->panel->IsOpened());
	auto fire = [&](int shots) {
		for(int i = 0; i < shots; ++i, App::Run(0.5f))
			Raise(PlayerFired{.userId = Me::userId});
	};
	fire(1);
	EXPECT_FALSE(card->panel->IsOpened()) << "it has gone, and covers no fish";

	card->OnClickWeapon();
	fire(1);
	// The handler is called although the shot has closed the card, as if a finger hit the place
	// where it was. Neither window may open.
	card->OnClickPanel();
	App::Run(1);
	EXPECT_FALSE(FindAny<NS_SLOTS::WeaponUpgradeGiftPanel>()) << "a shot at a fish below it";
	EXPECT_FALSE(FindAny<MessageBox>());
}

// The table may report the new cannon before the shop does.
TEST_F(Growth, TheRoomOfABoughtCannonIsAnnouncedOnce)
{
	Enter("game", CannonId::X2500, 0);
	// Only the table's event has come so far and Me::weaponId is still at 2,500x; the event alone
	// must announce the room.
	Raise(CannonUpgraded{.seatId = Game::seatId, .weaponId = CannonId::X3000});
	App::Run(15);
	ASSERT_TRUE(FindAny<UnlockFishRoomBox>());
	FindAny<UnlockFishRoomBox>()->CloseBtnEvent();

	// Cannon, gift flag and event now report the same cannon again, so a room that was not
	// remembered as announced would show up here a second time.
	Arrange(Me::weaponId) = CannonId::X3000;
	Arrange(WeaponLevelUpGiftData::isWeaponUpGift)[1] = true;
	EventCenter::Trigger("lottery_reward_ani_finish");
	App::Run(15);
	EXPECT_FALSE(FindAny<UnlockFishRoomBox>());
}

TEST_F(Growth, WhoLacksDiamondsIsToldSoWhenTheGiftHasGone)
{
	Enter("game", CannonId::X900, 5);
	Ref<GameWeaponUpgrade> panel = FindAny<GameWeaponUpgrade>();
	ASSERT_TRUE(panel && WeaponLevelUpGiftData::CurrentOffer());

	// One hour and one second. The client's clock and the sandbox's time are separate, so both
	// have to move, or the two sides would disagree on whether the offer still runs.
	Clock::Freeze(Clock::UnixMillis() + 3601 * 1000);
	Sandbox::SkipTime(3601);
	ASSERT_FALSE(WeaponLevelUpGiftData::CurrentOffer());

	// PanelAppare stands for the panel coming up unasked, OnClickWeapon for the player asking for
	// it. Only in the second case does a tap get an answer.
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

TEST_F(Growth, AGiftIsPaidOnceAndItsCannonStandsOnTheTable)
{
	server->account.Set(Account::COUPONS, 2000);
	Enter("game", CannonId::X900, 5);
	int64_t coins = server->account.Coins();

	auto buy = [] {
		if(Ref<NS_SLOTS::WeaponUpgradeGiftPanel> window = FindAny<NS_SLOTS::WeaponUpgradeGiftPanel>())
			window->OnGetRewardBtnClick();
		if(Ref<MessageBox> box = FindAny<MessageBox>())
			box->OnbtnOk();
	};

	NS_SLOTS::WeaponUpgradeGiftPanel::Open();
	ASSERT_TRUE(FindAny<NS_SLOTS::WeaponUpgradeGiftPanel>());
	App::Run(0.1f);
	// The gift costs 2000 - 1020 = 980 coupons, so a second payment would go through and leave 40.
	buy();
	buy();

	// The payment is still under way when the player closes the window.
	FindAny<NS_SLOTS::WeaponUpgradeGiftPanel>()->OnBtnClose();
	// The answer arrives when the window is gone, so cannon and coins must not depend on it.
	App::Run(1);
	EXPECT_FALSE(FindAny<NS_SLOTS::WeaponUpgradeGiftPanel>());
	EXPECT_EQ(server->account.Count(Account::COUPONS), 1020);
	EXPECT_EQ(server->account.Coins(), coins + 37'500'000) << "by the cannon that it brings";
	EXPECT_EQ(Me::weaponId, CannonId::X3000);
	EXPECT_EQ(Game::players.Me()->maxWeapon().weaponId, CannonId::X3000);

	// The rewards collect themselves, and the wallet counts them once.
	App::Run(20);
	EXPECT_EQ(Wallet::gold(), server->account.Coins());
	EXPECT_EQ(Wallet::conch(), 1020);
	EXPECT_TRUE(FindAny<UnlockFishRoomBox>());
}

TEST_F(Growth, APackIsThereForAsLongAsItSaysAndTellsWhatIsInIt)
{
	Enter("lobby", CannonId::X12000, 0);
	Equipment::OpenAt(Equipment::FORGE_PAGE);
	App::Run(0.5f);

	Ref<WeaponPrivilege> privilege = FindAny<WeaponPrivilege>();
	ASSERT_TRUE(privilege);
	EXPECT_TRUE(privilege->btnPromotion->IsActive());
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

	// The countdown shows its last second twice, then the offer ends.
	auto offer = New<MsgWeaponPrivilege>();
	offer->countdown = 1;
	EventCenter::Trigger("weapon_privilege", {offer});
	privilege->Refresh();
	EXPECT_EQ(privilege->countdown->text, "00:00:01");

	// At 1.5 s the countdown of 1 has run out but the button is still there; at 2.5 s it has gone.
	App::Run(1.5f);
	EXPECT_TRUE(privilege->btnPromotion->IsActive());
	App::Run(1);
	EXPECT_FALSE(privilege->btnPromotion->IsActive());
}

TEST_F(Growth, TheSkinThatIsWornIsInSight)
{
	Enter("lobby", CannonId::X900, 0);
	// Skin 15 is the ninth of twelve and 16 the tenth. The list opens at one end for the first and
	// at the other for the second, whichever brings the worn skin into view.
	Arrange(Weapon::ShowGunList) = {1, 2, 3, 4, 11, 12, 13, 14, 15, 16, 17, 18};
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

TEST_F(Growth, WingsTellHowLongTheyLast)
{
	Enter("lobby", CannonId::X900, 0);
	Arrange(GameConfig::wingConfig) = {ItemId::WING_TIME, ItemId::WING_ICE};
	Clock::Freeze(1'700'000'000'000);
	Ref<WingView> page = Asset::LoadPrefab<WingView>(Popup::Root(), "ui_lobby", "wing");
	ASSERT_TRUE(page);

	constexpr const char *A_MINUTE = "string_youxiaoqishengyu1fen", *MINUTES = "string_youxiaoqishengyuXfen",
						 *HOURS = "string_youxiaoqishengyuXxiaoshi", *DAYS = "string_youxiaoqishengyuXtian";
	// Units change at exactly 60, 3600 and 86400 s, and counts round down: 3599 s are 59 minutes,
	// 86399 s are 23 hours. WING_ICE with 5 s left shows the word for permanent instead of a time.
	struct {
		int wing;
		int64_t left;
		const char *text;
		int count = 0;
	} cases[] = {
		{ItemId::WING_TIME, 59, A_MINUTE},
		{ItemId::WING_TIME, 60, MINUTES, 1},
		{ItemId::WING_TIME, 3599, MINUTES, 59},
		{ItemId::WING_TIME, 3600, HOURS, 1},
		{ItemId::WING_TIME, 86399, HOURS, 23},
		{ItemId::WING_TIME, 86400, DAYS, 1},
		{ItemId::WING_ICE, 5, "永久"},
		{ItemId::WING_TIME, 0, ""},
		{ItemId::WING_ICE, -5, ""},
	};

	for(const auto &[wing, left, text, count] : cases) {
		const Text words = Texts::Format(Config::Str(text), {count});
		SCOPED_TRACE(testing::Message() << wing << " for " << left);
		Arrange(Wing::wingsInfo) = {{wing, 1'700'000'000 + left}};
		EventCenter::Trigger("click_wing_item", {wing});
		EXPECT_EQ(page->lebTimeText->node->IsActive() ? page->lebTimeText->text : "", words);
		// A wing with 0 s left has already expired, so the button offers to get it, not to wear
		// it.
		EXPECT_EQ(page->btnText->text, Config::Str(left > 0 ? "string_zhuangbei" : "string_huoqu"));
	}
}

// The server has new tables, and the game does not know it: the player pays what he has read, or is asked.
#include "client/core/GameRules.h"
#include "client/core/SkillId.h"
#include "client/fish/equipment/ForgeSender.h"
#include "client/fish/table/TableSender.h"
#include "client/net/CommonSender.h"
#include "client/net/NetCenter.h"
#include "client/player/Me.h"
#include "client/slots/messages/SlotsMsgFactory.h"
#include "client/store/CouponSale.h"
#include "client/tables/Items.h"
#include "client/tables/Weapons.h"
#include "client/ui/questions/MessageBox.h"
#include "engine/scene/App.h"
#include "sandbox/account/TestSettings.h"
#include "tests/stage/NewerServer.h"
#include "tests/stage/Stage.h"

using namespace std;
using namespace Rivu;

namespace {
// Each test sits down at a table with a rich account, sends an order and measures how much money
// it took. The server's prices can be raised while the game's own tables stay as they are.
struct ReadPrices : testing::Test {
	~ReadPrices() override
	{
		// Members are destroyed in reverse order, so the stage would outlive the server. The scene
		// is left here, while the server is still there, and NetCenter then forgets it.
		stage.Enter("none");
		NetCenter::UseLocalServer(nullptr);
	}

	void Sit(int cannon)
	{
		account.Write(TestSettings::CALM, true);
		account.Write(Saved::BEST_CANNON, cannon);
		// Plenty of every currency and crystal that the orders may need, so that none is refused
		// for want of money.
		for(int itemId : {CurrencyId::DIAMONDS, CurrencyId::COUPONS, ItemId::CRYSTAL_RAW, ItemId::CRYSTAL_RED, ItemId::CRYSTAL_BLUE,
				ItemId::CRYSTAL_YELLOW, ItemId::CRYSTAL_PURPLE})
			account.Set(itemId, 100'000);
		stage.Enter("game", server);
		App::Run(1);
	}

	// The diamonds and coupons that are gone when all answers are there.
	int64_t TakenBy(const function<void()> &order)
	{
		// Positive when money was spent. The second that runs after the order leaves time for the
		// answer to arrive.
		const int64_t before = Money();
		order();
		App::Run(1);
		return before - Money();
	}

	// One sum for both currencies, so that the same check serves the orders for diamonds and those
	// for coupons.
	int64_t Money() const { return account.Count(CurrencyId::DIAMONDS) + account.Count(CurrencyId::COUPONS); }
	static Ref<Node> Question() { return FindByName("message_box"); }
	// Needs an open question: without a box there is nothing to press.
	static void Agree() { Question()->Get<MessageBox>()->OnbtnOk(); }

	Stage stage;
	Obj<NewerServer> server = New<NewerServer>();
	// Refers into the server, so it must be declared after it.
	Account &account = server->account;
};
}

TEST_F(ReadPrices, ForDiamondsHoldOrAreAskedAgain)
{
	constexpr int COUNT = 3, RISE = 11;
	// Longer than a skill lasts.
	constexpr float PAUSE_SECONDS = 15;
	// The price is a function because the row of a cannon depends on Me::weaponId, which is right
	// only after Sit. It returns a reference because the address of the field is also the key in
	// the server's changed prices.
	struct {
		const char *name;
		int cannon;
		int &(*price)();
		int count;
		void (*order)();
	} orders[]{
		{"item", CannonLevel::X50, [] -> int & { return Config::GetItem(ItemId::LOCK)->price; }, COUNT,
			[] { NetSender::BagBuyItem(COUNT, ItemId::ToServer(ItemId::LOCK)); }},
		{"skill", CannonLevel::X50, [] -> int & { return Config::GetItem(ItemId::FREEZE)->price; }, 1,
			[] { NetSender::UseSkill(SkillId::FREEZE, true); }},
		{"cannon", CannonLevel::X50, [] -> int & { return Config::GetWeaponUnlock(Me::weaponId())->unlockCost; }, 1,
			[] { NetSender::WeaponUpgrade(); }},
		{"forge", CannonLevel::WITH_FORGE, [] -> int & { return Config::GetForge(Me::weaponId())->diamond; }, 1,
			[] { NetSender::WeaponForgeFish(true); }},
	};

	for(const auto &[name, cannon, price, count, order] : orders) {
		SCOPED_TRACE(name);
		Sit(cannon);
		const int read = price();
		EXPECT_EQ(TakenBy(order), read * count);
		EXPECT_FALSE(Question());
		App::Run(PAUSE_SECONDS);

		const int dearer = price() + RISE;
		// Only the server's price rises; the field in the game's table keeps the old one. For the
		// item the question must then name (read + 11) * 3.
		server->prices = {{&price(), dearer}};
		EXPECT_EQ(TakenBy(order), 0);
		ASSERT_TRUE(Question());
		const Text words = Question()->Get<MessageBox>()->tips->text;
		EXPECT_TRUE(Texts::Contains(words, to_string(dearer * count))) << words;
		// Agreeing is itself the order that is measured here: the money goes only now, and at the
		// new price.
		EXPECT_EQ(TakenBy(&Agree), dearer * count);
		EXPECT_FALSE(Question());
		server->prices.clear();
	}
}

TEST_F(ReadPrices, ForCouponsHoldOrAreAskedAgain)
{
	Sit(CannonLevel::X50);
	// The offer names a price of 1. The first Agree answers the offer's own question and takes
	// nothing, since the server wants another price; the second Agree accepts that one.
	CouponSale::Offer({.order = &NS_SLOTS::SlotsMsgFactory::SlotsFishPiggyBankBuy, .name = "string_piggybank", .price = 1},
		"string_spendcoupon");
	EXPECT_EQ(TakenBy(&Agree), 0);
	ASSERT_TRUE(Question());
	EXPECT_EQ(TakenBy(&Agree), GameRules::FIRST_PIGGY_BANK_PRICE);
	EXPECT_FALSE(Question());
}

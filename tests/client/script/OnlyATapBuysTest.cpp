// Content from outside has the player's things in reach. It gets none of them without his tap, and one for each tap.
#include "LuaFixture.h"
#include "client/core/ItemId.h"
#include "client/net/CommonSender.h"
#include "client/net/MessageNames.h"
#include "client/tables/Items.h"
#include "client/ui/questions/MessageBox.h"
#include "engine/core/Tap.h"

#include <regex>

using namespace std;
using namespace Rivu;

namespace {
// Stands for a window whose button buys a lock.
class Shelf : public Component {
public:
	void OnBtnBuy() { NetSender::BagBuyItem(1, ItemId::ToServer(ItemId::LOCK)); }
};

// Gives the sandbox's account 1000 of each thing in OWNED and makes that sandbox the client's
// server, so that a purchase shows as a drop below 1000.
struct OnlyATapBuys : LuaFixture {
	void SetUp() override
	{
		LuaFixture::SetUp();
		for(int itemId : OWNED)
			server->account.Set(itemId, RICH);
		NetCenter::UseLocalServer(server);
	}

	void TearDown() override
	{
		LuaFixture::TearDown();
		NetCenter::UseLocalServer(nullptr);
	}

	// How much less of anything there is after a second.
	int64_t Lost()
	{
		App::Run(1);
		int64_t lost = 0;
		// A gain counts as 0, so it can't hide a loss elsewhere: 999 coupons and 1005 diamonds
		// make 1. Nothing is reset here, so a second call still includes the losses of the first.
		for(int itemId : OWNED)
			lost += max<int64_t>(RICH - server->account.Count(itemId), 0);
		return lost;
	}

	static constexpr int64_t RICH = 1000;
	static constexpr int OWNED[] = {CurrencyId::COUPONS, CurrencyId::DIAMONDS, ItemId::LASER1, ItemId::LASERBOX1};
	const Obj<Sandbox> server = New<Sandbox>();
};
}

REFLECT(Shelf, Component) { METHODS(OnBtnBuy); }

TEST_F(OnlyATapBuys, APageThatOrdersWithoutEndGetsOneThing)
{
	// The handler looks up Order only when the button is pressed, so the page is published once
	// and each pass defines an Order of its own.
	Publish({{"Rules.lua.bytes", "function this.OnStart(page) SetClick(page, 'btn', function() Order() end) end"}});

	for(const char *order : {
			"Rivu.NetSender.SendFishMsg('item_fish', OnceOnly 'recycle', { 'itemId', 13106, 'count', 1, 'n', i })",
			"Rivu.NetSender.SendFishMsg('item_fish', 'recycle', { 'itemId', 13106, 'count', 1, 'n', i })",
			"local r = Rivu.NetSender.WrapFishMsg('item_fish', 'recycle') r:SetParam { 'itemId', 13106, 'count', 1, 'n', i } "
			"Rivu.NetSender.Send(r)",
			"Rivu.NetSender.SendHallMsg('game', 'user_laser_box', { 'itemId', 3516, 'boxType', 'laser1', 'n', i })",
		}) {
		SCOPED_TRACE(order);
		for(int itemId : OWNED)
			server->account.Set(itemId, RICH);
		Ref<Node> page = Show("  /page: { LuaComponent: app/Rules, /btn: { Button, size: 50 } }\n")->Find("page");
		App::RunFrame(0.01f);
		// Order is defined and then called at once without a tap. The pcall lets the loop go on
		// after a refusal, so all 90 orders are tried, here and again under the press, where
		// exactly one may get through.
		Run(Text("function Order() for i = 1, 90 do pcall(function() ") + order + " end) end end Order()");
		EXPECT_EQ(Lost(), 0);
		page->Find("btn")->Get<Button>()->Press();
		EXPECT_EQ(Lost(), 1);
		DestroyNow(scene);
	}
}

TEST_F(OnlyATapBuys, APageSellsNothingWhosePriceNobodyHasRead)
{
	Show("  /popup: { Popup, pin: fill }\n");
	auto orderWithTap = [this](const char *order) {
		// The tap lasts until the end of this function, so it has to be a named variable: a
		// temporary would be gone before the script runs.
		const Tap tap;
		Run(order);
	};
	EXPECT_THROW(orderWithTap("Rivu.NetSender.SendFishMsg('game', OnceOnly 'piggy_bank_buy', {})"), Error);
	EXPECT_EQ(Lost(), 0);

	orderWithTap("Rivu.NetSender.BagBuyItem(2, 13101)");
	EXPECT_EQ(Lost(), 0);
	ASSERT_TRUE(FindByName("message_box"));
	// The order itself only opened this box. The two locks are paid when it is confirmed, after
	// the script's tap has ended.
	FindByName("message_box")->Get<MessageBox>()->OnbtnOk();
	EXPECT_EQ(Lost(), 2 * Config::GetItem(ItemId::LOCK)->price);
}

TEST_F(OnlyATapBuys, AClipGetsNothing)
{
	Show("  /shelf: { Shelf, Animator: { open: { events: { 0.1: OnBtnBuy } } }, /btn: { Button: OnBtnBuy, size: 50 } }\n");
	EXPECT_EQ(Lost(), 0);
	// Without this line in the log, the zero above could also mean that the clip never reached its
	// event at 0.1 seconds.
	EXPECT_TRUE(IsLogged("expected a tap of the player"));
	FindByName("btn")->Get<Button>()->Press();
	EXPECT_GT(Lost(), 0);
}

TEST_F(OnlyATapBuys, APageEndsNothingOfTheScene)
{
	stage.Enter("lobby", server);
	App::Run(0.5f);
	// The pcall lets the climb go on past a node that can't be destroyed, up to the root.
	Run("function End(node) while node do pcall(Destroy, node) node = node:Parent() end end");
	const auto end = LuaUtils::State().Get("End").As<Obj<LuaRef>>();
	Ref<Node> top = FindAny<Button>()->node;
	Ref<Node> added = NewNode("added", top);
	while(top->Parent())
		top = top->Parent();
	end->Call({added});
	App::Run(0.1f);
	EXPECT_FALSE(added);
	EXPECT_TRUE(top && top->IsLive());
}

// What pages may send at any time is known by its name.
TEST_F(OnlyATapBuys, WhatOnlyAsksCostsNothing)
{
	const regex ANSWER{R"re(ANSWER\("(\w+)\")re"};
	int count = 0;
	// Borrowed wings run out meanwhile.
	server->Ask("game", "update_wing_info");
	for(const auto &source : filesystem::recursive_directory_iterator(Paths::Root() + "sandbox")) {
		const Text text = source.path().extension() == ".cpp" ? Files::ReadBytes(source.path()) : "";
		for(sregex_iterator answer(text.begin(), text.end(), ANSWER), none; answer != none; ++answer) {
			const Text name = (*answer)[1];
			if(!MessageNames::OnlyAsks(name))
				continue;
			++count;
			const Account::Counts before = server->account.ItemCounts();
			server->Ask(name, "");
			for(const auto &[itemId, had] : before)
				EXPECT_GE(server->account.Count(itemId), had) << name;
		}
	}
	// Keeps the test from passing with nothing checked, should the sources move or the pattern no
	// longer match them.
	EXPECT_GT(count, 20);
	Log::TakeLines();
}

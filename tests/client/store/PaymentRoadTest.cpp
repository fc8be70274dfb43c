/*
 * Plays the server's part in a purchase and checks what the client asks for and what it pays. An
 * order starts with order_transaction and needs an accepting answer that carries an order number.
 * Goods for coupons then go on with a buy request, while a pack for money goes to the platform's
 * payDiamond and ends with a prod_delivery. The fixture records the requests and the paid order
 * numbers, and the tests send answers late, twice, refused or unasked and then count both records.
 */
#include "client/core/EventCenter.h"
#include "client/core/Global.h"
#include "client/core/ItemId.h"
#include "client/downloads/SyncRelease.h"
#include "client/messages/paid/PaidRewards.h"
#include "client/net/CommonSender.h"
#include "client/net/LocalServer.h"
#include "client/net/NetCenter.h"
#include "client/net/PricedOrders.h"
#include "client/player/Me.h"
#include "client/script/LuaServices.h"
#include "client/store/CouponSale.h"
#include "client/store/Orders.h"
#include "client/store/SlotsSel.h"
#include "client/store/SlotsStoreModel.h"
#include "client/store/Store.h"
#include "client/store/StoreEx.h"
#include "client/store/StoreSender.h"
#include "client/store/offers/LobbyPopGifts.h"
#include "client/store/offers/OfferWindow.h"
#include "client/ui/questions/MessageBox.h"
#include "client/ui/windows/Popup.h"
#include "client/wallet/HandlerPlayerProperty.h"
#include "engine/scene/App.h"
#include "engine/system/Sdk.h"
#include "engine/system/Settings.h"
#include "engine/ui/Button.h"
#include "tests/stage/Arrange.h"
#include "tests/stage/ScopedValue.h"
#include "tests/stage/Stage.h"

using namespace std;
using namespace Rivu;

// The server answers late, twice or never, but everything is paid and counted once.
struct PaymentRoad : testing::Test {
	// Only records and never answers, so each test decides when an answer comes and what it says.
	struct Line : LocalServer {
		void OnRequest(const Json &request) override
		{
			requests.push_back(request.At("params").At("action").ToText() + " " + request.At("params").At("prodId").ToText());
		}

		vector<Text> requests;
	};

	PaymentRoad()
	{
		// The server is set before the lobby is entered, so the requests of that scene reach the
		// recorder and not another server.
		NetCenter::UseLocalServer(line);
		Sdk::On("payDiamond", [this](const Json &order) { paid.push_back(order.At("cpOrderid").ToText()); });
		stage.Enter("lobby");
		Arrange(Me::gold) = 1000;
		Arrange(Me::conch) = 500;
		// Comes after the balances are set, because the tests read them back through
		// HandlerPlayerProperty.
		HandlerPlayerProperty::SyncUserData();
		// The only pack of coupons on the shelf, so this is the one to be ordered whenever coupons
		// have to be bought first.
		Arrange(Rivu::Store::shelves).conchShopLists = {{.id = PACK, .innerId = 10801}};
	}

	// The handler holds a pointer to this fixture and would outlive it.
	~PaymentRoad() override { Sdk::On("payDiamond", nullptr); }

	// Counts since the start of the test, so later checks include earlier requests. The key is
	// built as in OnRequest: an empty prodId finds the requests that name no product.
	int CountRequests(const Text &action, const Text &prodId) const { return int(ranges::count(line->requests, action + " " + prodId)); }

	// Answers a store request. Code 0 accepts and any other code refuses; content holds the goods.
	static void Say(const char *action, const Text &prodId, const Text &orderId, int code = 0, Json content = Json::Object())
	{
		const Json result{
			{"action", action},
			{"code", code},
			{"prodId", prodId},
			{"orderId", orderId},
			{"content2", content},
		};
		NetCenter::Deliver({{"cmd", "store_fish"}, {"result", result}});
	}

	// Tells that a paid pack has arrived. This is a command of its own and not an answer, so it
	// can come at any time and more than once.
	static void Bring(const Text &prodId, const Text &orderId)
	{
		NetCenter::Deliver({{"cmd", "prod_delivery"},
			{"result", {{"prodId", prodId}, {"orderId", orderId}, {"content2", {{"conch", 60}}}}}});
	}

	// Needs an open message box, since the result of the search is used unchecked.
	static void Agree() { FindByName("message_box")->Get<MessageBox>()->OnbtnOk(); }

	static constexpr const char *COINS = "QX28TEXC0006001";
	static constexpr const char *PACK = "QX28T000601";
	static constexpr const char *OFFER = "QX28TEXP000610102";
	Stage stage;
	Obj<Line> line = New<Line>();
	vector<Text> paid;
};

// The player has agreed to pay coupons, but not to a payment in money.
TEST_F(PaymentRoad, WhoHasLeftTheStorePaysCouponsButNoMoney)
{
	NetSender::OrderTransaction(PACK);
	NetSender::OrderTransaction(COINS);
	App::Run(1);
	// The scene changes after both orders are sent and before either is answered.
	stage.Enter("game");
	App::Run(1);
	Say("order_transaction", PACK, "1");
	Say("order_transaction", COINS, "2");
	// The late answer opens no payment for the pack, but the coupon order goes on to its buy
	// request.
	EXPECT_TRUE(paid.empty());
	EXPECT_EQ(CountRequests("buy", COINS), 1);
}

TEST_F(PaymentRoad, WhoStaysInTheStorePaysBoth)
{
	NetSender::OrderTransaction(PACK);
	NetSender::OrderTransaction(COINS);
	App::Run(2);
	Say("order_transaction", PACK, "1");
	Say("order_transaction", COINS, "2");
	EXPECT_EQ(paid.size(), 1u);
	EXPECT_EQ(CountRequests("buy", COINS), 1);
}

TEST_F(PaymentRoad, WhoHasAgreedToCouponsPaysNoMoney)
{
	// With a price in coupons agreed beforehand, the accepted order must not turn into a payment
	// in money, and nothing may be left waiting for one.
	Orders::AgreeToPrice(PACK, 60);
	NetSender::OrderTransaction(PACK);
	App::Run(1);
	Say("order_transaction", PACK, "1");
	EXPECT_TRUE(paid.empty());
	EXPECT_FALSE(Orders::AwaitsPayment());
}

TEST_F(PaymentRoad, TheLogNamesAButtonThatOrdersWithoutSayingThatItCosts)
{
	constexpr float ORDER_SECONDS = 20;
	// This server takes the place of the recorder, so the test looks at the log and not at the
	// requests.
	NetCenter::UseLocalServer(New<Sandbox>());
	Ref<Button> price = NewNode("price")->Add<Button>();
	price->onClick.Add({price.Get(), [] { NetSender::OrderTransaction(PACK); }});
	auto isReported = [&] {
		// Drops what was logged before, so that only the lines of this press count.
		Log::TakeLines();
		price->Press();
		const vector<Text> lines = Log::TakeLines();
		// Lets the order run out. Otherwise the next press could pass for a double tap, send
		// nothing and log nothing for that reason alone.
		App::Run(ORDER_SECONDS);
		return ranges::any_of(lines, [](const Text &line) { return line.starts_with("error: price costs something"); });
	};

	EXPECT_TRUE(isReported());
	// The same press logs no error once the button says that it costs.
	price->costs = true;
	EXPECT_FALSE(isReported());
}

TEST_F(PaymentRoad, EachStepIsTakenOnce)
{
	NetSender::OrderTransaction(COINS);
	NetSender::OrderTransaction(COINS);
	EXPECT_EQ(CountRequests("order_transaction", COINS), 1) << "a double tap";

	Say("order_transaction", COINS, "1");
	// The repeated answer carries the same order number and must not send a second buy request.
	Say("order_transaction", COINS, "1");
	EXPECT_EQ(CountRequests("buy", COINS), 1);

	Say("buy", COINS, "1", 0, {{"chip", 60000}});
	Say("buy", COINS, "1", 0, {{"chip", 60000}});
	NetCenter::Deliver({{"cmd", "chg"}, {"result", {{"userId", Me::userId()}, {"ud", {{"chip", 61000}}}}}});
	// The window with the purchase stays open for ten seconds.
	App::Run(14);
	// The start of 1,000 and one purchase of 60,000. Counting the repeated answer too would give
	// 121,000, and adding the purchase to the server's new total would give 121,000 as well.
	EXPECT_EQ(HandlerPlayerProperty::gold(), 61000);
}

TEST_F(PaymentRoad, AnAnswerToNoOrderIsNotPaid)
{
	// One product of each kind: coins for coupons, a pack for money and an offer. None has been
	// ordered, so no order number here can be known.
	for(const char *prodId : {COINS, PACK, OFFER}) {
		for(int i = 0; i < 3; ++i) {
			Say("order_transaction", prodId, "unasked-" + to_string(i));
			App::Run(1);
		}
		EXPECT_EQ(CountRequests("buy", prodId), 0);
	}
	EXPECT_TRUE(paid.empty());
}

TEST_F(PaymentRoad, OfTwoOrdersWhoseAnswersWereLateOneCounts)
{
	NetSender::OrderTransaction(COINS);
	// After this time without an answer the player may order again, so two orders are on their way
	// when both answers arrive.
	App::Run(20);
	NetSender::OrderTransaction(COINS);
	Say("order_transaction", COINS, "late-1");
	Say("order_transaction", COINS, "late-2");
	EXPECT_EQ(CountRequests("order_transaction", COINS), 2);
	// Both answers are valid, but only one may lead to a purchase.
	EXPECT_EQ(CountRequests("buy", COINS), 1);
}

TEST_F(PaymentRoad, AnOrderIsPaidOnceAlsoWhileTheNextOneIsAwaited)
{
	// The second round places a new order but gets the first one's number again. That answer must
	// not be paid, while the third round's new number must be.
	for(const char *orderId : {"4", "4", "5"}) {
		NetSender::OrderTransaction(PACK);
		Say("order_transaction", PACK, orderId);
		App::Run(4);
	}
	EXPECT_EQ(paid, (vector<Text>{"4", "5"})) << "the same order once more is an old answer";
}

// The answers to both orders were lost, and the game has started again.
TEST_F(PaymentRoad, EachAwaitedDeliverySurvivesARestart)
{
	for(int order = 0; order < 2; ++order) {
		EXPECT_TRUE(Orders::Place(COINS));
		EXPECT_TRUE(Orders::AcceptForCoupons(COINS));
		// No answer comes, so the player may order again.
		App::Run(20);
	}
	// Stands for the list that is known after a restart. Both orders are for the same product, so
	// it has to hold two entries and not one.
	const vector<Orders::OpenOrder> open = Orders::OpenOrders();
	EXPECT_EQ(open.size(), 2u);

	// The event makes way for the new start, and the list is then reopened twice, as by two
	// logins. Reopening must not add the orders again: four entries instead of two would let the
	// third settlement below succeed.
	EventCenter::Trigger("evt_other_player");
	for(int login = 0; login < 2; ++login)
		Orders::Reopen(open);
	EXPECT_TRUE(Orders::SettleCouponOrder(COINS));
	EXPECT_TRUE(Orders::SettleCouponOrder(COINS));
	EXPECT_FALSE(Orders::SettleCouponOrder(COINS)) << "a third delivery is a repeated one";
}

TEST_F(PaymentRoad, ADeliveryToldTwiceDoesNotEndTheNextOrder)
{
	for(const char *orderId : {"told-1", "told-2"}) {
		NetSender::OrderTransaction(PACK);
		Say("order_transaction", PACK, orderId);
		App::Run(0.1f);
		// In the first round this ends the open order. In the second it tells the same delivery
		// again while told-2 is open, and must leave that order alone.
		Bring(PACK, "told-1");
	}

	EXPECT_EQ(paid, (vector<Text>{"told-1", "told-2"}));
	NetSender::OrderTransaction(PACK);
	// The order just tried sends nothing, because told-2 still waits for its delivery.
	EXPECT_EQ(CountRequests("order_transaction", PACK), 2) << "the window of the second payment is still opening";
	Bring(PACK, "told-2");
	NetSender::OrderTransaction(PACK);
	// Only the delivery with the right number makes room for the next order.
	EXPECT_EQ(CountRequests("order_transaction", PACK), 3);
}

// The game's content is older than the server.
TEST_F(PaymentRoad, NobodyReadsOnePriceAndPaysAnother)
{
	// Like Say, but the answer also names the price that the server would take.
	auto accept = [&](const char *orderId, int price) {
		const Json result{
			{"action", "order_transaction"},
			{"code", 0},
			{"prodId", COINS},
			{"orderId", orderId},
			{"price", price},
		};
		NetCenter::Deliver({{"cmd", "store_fish"}, {"result", result}});
		App::Run(1);
	};

	CouponSale::Offer({.order = COINS, .name = "string_jinbi", .price = 60}, "string_spendcoupon");
	App::Run(1);
	Agree();

	// The player has agreed to 60 and the server wants 70. Instead of buying, the client has to
	// ask again and show the new price.
	accept("1", 70);
	EXPECT_EQ(CountRequests("buy", COINS), 0);
	ASSERT_TRUE(FindByName("message_box"));
	EXPECT_NE(FindByName("message_box")->Get<MessageBox>()->tips->text.find("70"), Text::npos);

	Agree();
	// The new agreement places a new order; the one accepted at 70 is not used again.
	EXPECT_EQ(CountRequests("order_transaction", COINS), 2);
	accept("2", 70);
	EXPECT_EQ(CountRequests("buy", COINS), 1);
	// Now the price agreed to and the price named are equal, so there is no further question.
	EXPECT_FALSE(FindByName("message_box"));
}

// The host has newer tables, and the server neither names nor compares prices: nobody knows what it would take.
TEST_F(PaymentRoad, NothingIsBoughtAtAPriceThatNobodyHasRead)
{
	const ScopedValue areChecked(Arrange(PricedOrders::areChecked), false);
	// Tries both ways to buy. Coupons need an accepted order first, while diamonds send their buy
	// request at once and without a product id, so it is counted under the empty one.
	auto buyForCouponsAndDiamonds = [](const char *orderId) {
		NetSender::OrderTransaction(COINS);
		Say("order_transaction", COINS, orderId);
		NetSender::BagBuyItem(1, ItemId::ToServer(ItemId::LOCK));
		App::Run(0.5f);
	};

	Arrange(SyncRelease::findings).arePricesOld = true;
	buyForCouponsAndDiamonds("1");
	EXPECT_EQ(CountRequests("buy", COINS), 0);
	EXPECT_EQ(CountRequests("buy", ""), 0) << "for diamonds";
	ASSERT_TRUE(FindByName("message_box"));
	// Both purchases may have asked a question. All are closed here, so the last check of this
	// test can only find a new one.
	while(FindByName("message_box")) {
		Agree();
		App::Run(1);
	}

	// Only this flag differs from the first try, and both purchases now go through without a
	// question.
	Arrange(SyncRelease::findings).arePricesOld = false;
	buyForCouponsAndDiamonds("2");
	EXPECT_EQ(CountRequests("buy", COINS), 1);
	EXPECT_EQ(CountRequests("buy", ""), 1);
	EXPECT_FALSE(FindByName("message_box"));
}

TEST_F(PaymentRoad, WhatIsRefusedIsNeitherPaidNorBlocked)
{
	NetSender::OrderTransaction(COINS);
	// Refused before there is an order number, so nothing may be bought.
	Say("order_transaction", COINS, "", 4);
	EXPECT_EQ(CountRequests("buy", COINS), 0);

	NetSender::OrderTransaction(COINS);
	Say("order_transaction", COINS, "1");
	// Refused at the second step. The coupons stay at 500, and the product has to be free for the
	// next order.
	Say("buy", COINS, "1", 3);
	EXPECT_EQ(HandlerPlayerProperty::conch(), 500);
	NetSender::OrderTransaction(COINS);
	// Three orders sent means that neither refusal has blocked the product.
	EXPECT_EQ(CountRequests("order_transaction", COINS), 3);
}

TEST_F(PaymentRoad, OnlyItsOwnPackTriggersThePurchase)
{
	StoreEx::Buy({.order = OFFER, .count = "1", .name = "offer", .price = 60});
	Agree();
	// Agreeing orders the pack of coupons first. The offer itself waits until that pack is
	// delivered.
	EXPECT_EQ(CountRequests("order_transaction", PACK), 1);

	Say("order_transaction", PACK, "road-7");
	EXPECT_EQ(paid, vector<Text>{"road-7"});
	// A delivery of the same product under another order number must not start the waiting offer.
	Bring(PACK, "road-6");
	EXPECT_EQ(CountRequests("order_transaction", OFFER), 0) << "one that was paid elsewhere";
	Bring(PACK, "road-7");
	EXPECT_EQ(CountRequests("order_transaction", OFFER), 1);

	// Reads the stored settings again, as a new start does. The offer must not be bought a second
	// time when the delivery is repeated.
	Settings::Load();
	Bring(PACK, "road-7");
	EXPECT_EQ(CountRequests("order_transaction", OFFER), 1) << "told again, after a new start";

	StoreEx::Buy({.order = OFFER, .count = "1", .name = "offer", .price = 60});
	// Asking alone leaves nothing waiting; a delivery that comes now would buy nothing.
	EXPECT_FALSE(StoreEx::waiting()) << "nobody has agreed yet";
}

// The exchange's script names the pack of coupons, and what these buy.
TEST_F(PaymentRoad, AnExchangeIsAnOrderToo)
{
	// The second tap comes before any answer and sends nothing.
	for(int tap = 0; tap < 2; ++tap)
		NetSender::RequestStoreTransactionAutoExchange(PACK, COINS);
	EXPECT_EQ(CountRequests("order_transaction_auto_exchange", PACK), 1);

	// The same request made by a script. The offer is ordered only after the player has seen the
	// question and agreed.
	LuaServices::SendRequest("RequestStoreTransactionAutoExchange", {PACK, OFFER});
	EXPECT_EQ(CountRequests("order_transaction", OFFER), 0) << "nobody has agreed to the price";
	ASSERT_TRUE(FindByName("message_box"));
	Agree();
	EXPECT_EQ(CountRequests("order_transaction", OFFER), 1);
}

TEST_F(PaymentRoad, GoodsWithoutAProductIdFollowTheirPackToo)
{
	// With 10 coupons and a price of 60 the message has to name the missing 50.
	Arrange(Me::conch) = 10;
	int bought = 0;
	// The order can be a function instead of a product id. It runs when the pack arrives.
	CouponSale::Offer({.order = [&] { ++bought; }, .name = "string_piggybank", .price = 60}, "string_spendcoupon");
	EXPECT_TRUE(FindByName("message_box")->Get<MessageBox>()->tips->text.starts_with("You need 50 more coupons for the coin bank."));
	Agree();
	Say("order_transaction", PACK, "road-9");
	// An accepted order is not a delivery yet.
	EXPECT_EQ(bought, 0);
	// The delivery is told twice, but the function runs once.
	for(int i = 0; i < 2; ++i)
		Bring(PACK, "road-9");
	EXPECT_EQ(bought, 1);
}

TEST_F(PaymentRoad, WhoLacksAFewCouponsIsOfferedAFew)
{
	// Only 60 coupons are missing, so the small pack is ordered although the price is 980.
	Arrange(Me::conch) = 920;
	StoreEx::Buy({.order = OFFER, .name = "offer", .price = 980});
	Agree();
	EXPECT_EQ(CountRequests("order_transaction", PACK), 1);
}

TEST_F(PaymentRoad, WhereThereAreTwoWaysToPayThePlayerChoosesOnce)
{
	// This client id together with hasVx leads to a window with two ways to pay. The id is
	// restored after the test.
	const ScopedValue client(Arrange(Global::clientId), "Android_1.0_game.zwhuawei.0");
	Arrange(NS_SLOTS::SlotsStoreModel::hasVx) = true;

	NetSender::OrderTransaction(PACK);
	Say("order_transaction", PACK, "road-8");
	ASSERT_TRUE(Popup::IsOpen("SlotsSel"));
	// The order is accepted, but nothing is paid before the player has chosen.
	EXPECT_TRUE(paid.empty());

	App::RunFrame(0.1f);
	// The second tap reaches the window before it closes in the next frame, and must not pay
	// again.
	for(int tap = 0; tap < 2; ++tap)
		FindByName("SlotsSel")->Get<NS_SLOTS::SlotsSel>()->OnBtnHuawei();
	EXPECT_EQ(paid, vector<Text>{"road-8"});
	App::RunFrame(0.1f);
	EXPECT_FALSE(Popup::IsOpen("SlotsSel"));
}

TEST_F(PaymentRoad, EmptyPurchasesShowNoReward)
{
	// Entries with an amount of zero are left out, so one of two remains. Both functions keep to
	// this.
	EXPECT_EQ(GetRewardDict({{"chip", 0}, {"item:13111", 50}}).Size(), 1);
	EXPECT_EQ(ReadAndBookRewards({{"user:chip", 0}, {"user:diamond", 5}}).Size(), 1);
}

// After closing the offer, the player gets straight to the store.
TEST_F(PaymentRoad, AnOfferLiesOnTheStoreOnceADay)
{
	using namespace NS_SLOTS;
	// Removes the mark of an earlier refusal, which would keep the offer from opening.
	Settings::Remove("declined/FirstCharge/" + to_string(Me::userId()));
	Arrange(Rivu::Store::isPenny) = 0;

	LobbyPopGifts::OpenStore(ShopType::CHIP);
	Ref<Node> offer = FindByName("FirstCharge");
	ASSERT_TRUE(offer);
	EXPECT_TRUE(Popup::IsOpen("SlotsStore")) << "it lies below, and nothing new comes under the finger";

	// The pack is only praised while it has more coins than the store sells for its price.
	Arrange(Rivu::Store::shelves).chipShopLists = {{.id = COINS, .innerId = 10601, .finalNum = 60'000}};
	// The offer holds 150,000 coins against the store's 60,000, so it is praised. An addition of
	// 1,000 percent lifts the store to 660,000, and the praise has to disappear from the open
	// window.
	Arrange(Rivu::Store::shelves).giftShopLists = {{.id = OFFER, .items = {MsgGiftItem(CurrencyId::COINS, 150'000, WalletChange::NONE)}}};
	for(int relicPercent : {0, 1000}) {
		EventCenter::Trigger("buy_gold_addition", {relicPercent});
		EXPECT_EQ(offer->Get<OfferWindow>()->percentMore->node->IsLive(), !relicPercent);
	}

	// Closing counts as the refusal for the day: the store below stays, and after a new visit to
	// the lobby it opens alone.
	offer->Get<OfferWindow>()->OnBtnClose();
	App::Run(0.1f);
	EXPECT_TRUE(Popup::IsOpen("SlotsStore"));

	stage.Enter("lobby");
	LobbyPopGifts::OpenStore(ShopType::CHIP);
	App::Run(0.1f);
	EXPECT_FALSE(Popup::IsOpen("FirstCharge"));
	EXPECT_TRUE(Popup::IsOpen("SlotsStore"));
}

// What the buttons beside an item of the bag do.
#include "Artifact.h"
#include "BagDialogs.h"
#include "BagUseCard.h"
#include "CollectionSender.h"
#include "UserBag.h"
#include "client/View.h"
#include "client/core/GameRules.h"
#include "client/core/ItemId.h"
#include "client/core/SkinId.h"
#include "client/fish/table/TableSender.h"
#include "client/names/Activities.h"
#include "client/net/CommonSender.h"
#include "client/store/VipGoods.h"
#include "client/tables/Items.h"
#include "client/ui/docks/ActivityUtils.h"
#include "client/ui/questions/MessageBox.h"
#include "client/ui/windows/Popup.h"

using namespace std;

namespace Rivu {
namespace {
	// Gives an empty text for an item that is not one of the four crystals.
	Text ColorOf(int crystal)
	{
		static const map<int, const char *> COLORS{
			{ItemId::CRYSTAL_PURPLE, "string_zi"},
			{ItemId::CRYSTAL_BLUE, "string_lan"},
			{ItemId::CRYSTAL_YELLOW, "string_huang"},
			{ItemId::CRYSTAL_RED, "string_hong"},
		};
		return COLORS.contains(crystal) ? Config::Str(COLORS.at(crystal)) : "";
	}
}

void UserBag::OnBtnClick(const Text &action)
{
	// Buy and Give use the item's entry in the table without testing it, so an item that has none
	// must stop here.
	if(!Config::GetItem(curSelectItemId))
		return;
	if(const BagAction *known = FindAction(action))
		known->run(*this, action);
	else
		Log::Warning("The bag has no action " + action);
}

// Finds the row that describes an action, both for drawing its button and for running it. The
// result points into a static table, so callers may keep it and must not free it.
const UserBag::BagAction *UserBag::FindAction(const Text &name)
{
	// Actions that behave alike share a row, and a row without a label or colour takes the
	// defaults of BagAction. Every row must set run, because OnBtnClick calls it without a test.
	// It is a plain function pointer, so the lambdas can capture nothing and get the bag as an
	// argument.
	static const BagAction ACTIONS[] = {
		{.names = {"buy"}, .label = "string_goumai", .run = [](UserBag &bag, const Text &) { bag.Buy(); }},
		{.names = {"sell"}, .label = "string_chushou", .run = [](UserBag &bag, const Text &) { bag.Sell(); }},
		{.names = {"give"}, .label = "string_zengsong", .isGreen = true, .run = [](UserBag &bag, const Text &) { bag.Give(); }},
		{.names = {"combo"}, .label = "string_hecheng", .isGreen = true, .run = [](UserBag &bag, const Text &) { bag.Combine(); }},
		{.names = {"resolve"}, .label = "分解", .run = [](UserBag &bag, const Text &) { bag.Resolve(); }},
		{.names = {"exchange"}, .label = "string_exchange", .run = [](UserBag &bag, const Text &) { bag.Exchange(); }},

		// Items that are used here: cards for phone credit, chests with lasers, the core of the Guardian, boxes with wings, cannons.
		{
			.names = {"phone_card"},
			.run = [](UserBag &bag, const Text &) { bag.UsePhoneCard(); },
		},
		{
			.names = {"jiguangbaoxiang1", "jiguangbaoxiang2", "jiguangbaoxiang3", "jiguangbaoxiang4"},
			.run = [](UserBag &bag, const Text &chest) { NetSender::BagUseLaserBox(chest, bag.curSelectItemId); },
		},
		{
			.names = {"jijiazhixin"},
			.run = [](UserBag &bag, const Text &) { NetSender::BatteryUpgrade(bag.curSelectItemId, SkinId::GUARDIAN); },
		},
		{
			.names = {"yushenhuanyilihe", "rongyaozhiguanglihe", "guangsuchuansuolihe", "zhandouzhiyi", "bainiaochaofenglihe",
				"hanbinghuanyulihe"},
			.run = [](UserBag &bag, const Text &) { NetSender::SendUseWingBox(Config::GetServeId(bag.curSelectItemId)); },
		},
		{
			.names = {"caishen", "dahuangfeng", "hongtaoqishi", "ruishouyingchun", "longtoupao", "longwang", "taotie", "shouhuzhe",
				"lueduozhe", "zhandouleiting", "dianfengzhanshen"},
			.run = [](UserBag &bag, const Text &) { NetSender::WeaponUseFromBag(Config::GetServeId(bag.curSelectItemId)); },
		},

		// Items that are used in another window: tokens of festivals, eggs, torpedoes, relics, fragments of cards, cookies.
		{
			.names = {"xueqiu", "labazhou", "ruyifu", "jiaozi", "tanghulu", "shengdanmao", "yuanxiao", "chouma"},
			.run = [](UserBag &bag, const Text &) { bag.LeaveForActivity(ActivityId::FEAST_SHOP); },
		},
		{.names = {"egg"}, .run = [](UserBag &bag, const Text &) { bag.LeaveForActivity(ActivityName::LUCKY_STRIKE); }},
		{.names = {"torpedo"}, .run = [](UserBag &bag, const Text &) { bag.LeaveForActivity(ActivityName::SHARK_HUNT); }},
		{
			.names = {"jubaopen", "lianjinlu", "fantianyin"},
			.run =
				[](UserBag &bag, const Text &relic) {
					// The action's name doubles as the relic's name, which lets one row serve
					// three relics.
					Artifact::Open(relic);
					bag.CloseWindow();
				},
		},
		{
			.names = {"alisuipian", "zhubajiesuipian", "sunwukongsuipian", "nezhasuipian"},
			.run = [](UserBag &bag, const Text &) { bag.LeaveFor("ui_warcraft", "warcraft_main"); },
		},
		{.names = {"caiquan"}, .run = [](UserBag &bag, const Text &) { bag.LeaveFor("slots_caiquan", "caiquan"); }},

		// Nothing is made of these fragments any more.
		{.names = {"shenqisuipian", "wishweelsuipian"}, .label = "string_hecheng", .isGreen = true, .run = [](UserBag &, const Text &) {}},
	};
	// Searches the names of each row in turn, so "lianjinlu" finds the row that starts with
	// "jubaopen". If a name stood in two rows, the first would win.
	auto action = ranges::find_if(ACTIONS, [&](const BagAction &known) { return ranges::find(known.names, name) != known.names.end(); });
	// The end of the table has to become null, since the callers test the pointer.
	return action == end(ACTIONS) ? nullptr : action;
}

// Checks first whether the item is sold at all and then whether there is room for more, so the
// player sees one reason at a time.
void UserBag::Buy()
{
	if(const char *reason = VipGoods::WhyNotSold(curSelectItemId))
		return MessageBox::ShowText(reason);
	// Having exactly the maximum already refuses: with a maxNumber of 99, 98 owned open the dialog
	// and 99 do not.
	if(Bag::Count(curSelectItemId) >= Config::GetItem(curSelectItemId)->maxNumber)
		return MessageBox::ShowText("string_daojushuliangshangxian");
	AmountDialog::Open<BagBuyItem>("bag_buy", curSelectItemId);
}

void UserBag::Sell() { AmountDialog::Open<BagSellItem>("bag_sell", curSelectItemId); }

// Giving needs two things in this order: trading must be open to the player, and he must own at
// least trade_limit of the item. With a limit of 10, 9 are refused and 10 open the dialog.
void UserBag::Give()
{
	const int minimum = Config::GetItem(curSelectItemId)->trade_limit;
	if(!Bag::trade().tradeStatus)
		MessageBox::ShowText(Texts::Format(Config::Str("string_vip4kaiqizengsong"), {Bag::trade().trade_vip_limit}));
	else if(Bag::Count(curSelectItemId) < minimum)
		MessageBox::ShowText(Texts::Format(Config::Str("string_xuyaoyongyoucainengzengsong"), {minimum}));
	else
		AmountDialog::Open<BagSendItem>("bag_send", curSelectItemId);
}

// Only counts and asks; the request leaves from SendCombine once the player agrees. Exactly
// COMBINE_COUNT bombs are enough.
void UserBag::Combine()
{
	if(Bag::Count(curSelectItemId) < GameRules::COMBINE_COUNT)
		MessageBox::ShowText("string_nindehedanbuzu10ge");
	else {
		MessageBox::AskAbout({.itemId = curSelectItemId, .count = GameRules::COMBINE_COUNT},
			Config::Str("string_shifoushiyong10gehedanhecheng"), "string_hecheng", {this, &UserBag::SendCombine});
	}
}

// The request names no item, so the selection matters only for the count and the question.
void UserBag::SendCombine() { NetSender::ComboNbomb(); }

// Works like Combine, but the texts also name the crystal's colour, and the same COMBINE_COUNT
// applies.
void UserBag::Resolve()
{
	Text colour = ColorOf(curSelectItemId);
	if(Bag::Count(curSelectItemId) < GameRules::COMBINE_COUNT)
		MessageBox::ShowText(Texts::Format(Config::Str("string_nindeshuijingbuzu10ge"), {colour}));
	else {
		MessageBox::AskAbout({.itemId = curSelectItemId, .count = GameRules::COMBINE_COUNT},
			Texts::Format(Config::Str("string_shifoufenjie10gejingshi"), {colour}), "分解", {this, &UserBag::SendResolve});
	}
}

// Takes the selection at the time of the answer, and turns the client's id into the server's.
void UserBag::SendResolve() { NetSender::RequestResolve(Config::GetServeId(curSelectItemId)); }

// Offers all the spare items at once, without a choice of amount: a spareCount of 3 with
// spareDiamonds of 30 puts both numbers into the question. An item that is no longer in the bag
// asks nothing.
void UserBag::Exchange()
{
	if(const BagItemInfo *item = Bag::GetItemInfoById(curSelectItemId)) {
		MessageBox::AskAbout({.itemId = curSelectItemId, .count = item->spareCount},
			Texts::Format(Config::Str("string_exchange_spare"), {item->spareCount, item->spareDiamonds}), "string_exchange",
			{this, &UserBag::SendExchange});
	}
}

void UserBag::SendExchange()
{
	// Looked up again because the bag may have changed while the question was open. The spare
	// count of this moment is sent, and nothing if the item is gone.
	if(const BagItemInfo *item = Bag::GetItemInfoById(curSelectItemId))
		NetSender::BagItemRecycle(int(item->spareCount), Config::GetServeId(curSelectItemId));
}

void UserBag::UsePhoneCard()
{
	// The window starts with a card id of 0, so it must be told the item right after it opens. If
	// it does not open, there is nothing to tell.
	if(Ref<BagUseCard> window = Popup::Show<BagUseCard>("slots_bag", "bag_card_use"))
		window->SetData(curSelectItemId);
}

void UserBag::LeaveFor(const char *bundle, const char *window)
{
	// The new window opens before the bag closes, while LeaveForActivity closes the bag first.
	Popup::Show(bundle, window);
	CloseWindow();
}

void UserBag::LeaveForActivity(const Text &tab)
{
	CloseWindow();
	ActivityUtils::PopActivity(tab);
}
}

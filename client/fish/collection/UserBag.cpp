#include "UserBag.h"

#include "Activity.h"
#include "ActivityName.h"
#include "ActivityUtils.h"
#include "Artifact.h"
#include "BagDialogs.h"
#include "BagUseCard.h"
#include "CannonId.h"
#include "CollectionSender.h"
#include "CommonSender.h"
#include "DateTime.h"
#include "GameRules.h"
#include "HeldGains.h"
#include "ItemId.h"
#include "Items.h"
#include "LongList.h"
#include "Me.h"
#include "MessageBox.h"
#include "Popup.h"
#include "Readable.h"
#include "ServerClock.h"
#include "StoreWindow.h"
#include "TableSender.h"
#include "View.h"

using namespace std;

namespace Rivu {
namespace {
	constexpr size_t MAX_ACTIONS = 2;

	// Actions that use an item of the same name.
	const set<Text> WING_BOXES{
		"yushenhuanyilihe", "rongyaozhiguanglihe", "guangsuchuansuolihe", "zhandouzhiyi", "bainiaochaofenglihe", "hanbinghuanyulihe"};
	const set<Text> CANNONS{"caishen", "dahuangfeng", "hongtaoqishi", "ruishouyingchun", "longtoupao", "longwang", "taotie", "shouhuzhe",
		"lueduozhe", "zhandouleiting", "dianfengzhanshen"};
	const set<Text> FESTIVAL_TOKENS{"xueqiu", "labazhou", "ruyifu", "jiaozi", "tanghulu", "shengdanmao", "yuanxiao", "chouma"};
	const set<Text> RELICS{"jubaopen", "lianjinlu", "fantianyin"};
	const set<Text> CARD_FRAGMENTS{"alisuipian", "zhubajiesuipian", "sunwukongsuipian", "nezhasuipian"};

	Text ColorOf(int32_t crystal)
	{
		static const map<int32_t, const char *> COLORS{
			{ItemId::CRYSTAL_PURPLE, "string_zi"},
			{ItemId::CRYSTAL_BLUE, "string_lan"},
			{ItemId::CRYSTAL_YELLOW, "string_huang"},
			{ItemId::CRYSTAL_RED, "string_hong"},
		};
		return COLORS.contains(crystal) ? Config::Str(COLORS.at(crystal)) : "";
	}

	// Items that are only sold from a VIP level on, and the text that says so.
	struct VipGoods {
		int32_t minVipLevel;
		const char *reason;
	};

	const map<int32_t, VipGoods> VIP_GOODS{
		{ItemId::NBOMB, {.minVipLevel = 2, .reason = "string_xuyaoVIP2cainenggoumaihedanjinengo"}},
		{ItemId::SUPER_NBOMB, {.minVipLevel = 5, .reason = "string_xuyaoVIP5cainenggoumaichaojihedanjinengo"}},
		{ItemId::FURY, {.minVipLevel = 3, .reason = "string_xuyaoVIP3cainenggoumaikuangbaojinengo"}},
		{ItemId::UNION_HORN, {.minVipLevel = 4, .reason = "string_xuyaoVIP4cainenggoumaigonghuihaojiaoo"}},
	};

	// The remaining time in its largest unit.
	Text GetOverDueTime(int64_t expires)
	{
		const int64_t seconds = expires - ServerClock::NowSeconds();
		const pair<int64_t, const char *> units[] = {
			{DateTime::DAY_SECONDS, "string_Xtian2"},
			{DateTime::HOUR_SECONDS, "string_Xxiaoshi"},
			{60, "string_Xfenzhong"},
			{1, "string_Xmiao"},
		};

		for(auto [unit, textKey] : units) {
			if(seconds >= unit)
				return Texts::Format(Config::Str(textKey), {seconds / unit});
		}
		return "";
	}

	Text Describe(const BagItemInfo &item, const Config::Item &info)
	{
		if(item.itemId == ItemId::FURY)
			return Config::Str("string_kuangbao" + to_string(BagAmount::FuryLevel()) + "miaoshu");
		return item.special.empty() ? Config::Str(info.itemDesc) : item.special;
	}

	enum PurchaseResult { BOUGHT, NO_DIAMONDS, VIP_TOO_LOW, NO_SUCH_ITEM, NOT_FOR_SALE, EVENT_OVER, LIMIT_REACHED, GUILD_ONLY };

	const char *RefusalText(int32_t result)
	{
		switch(result) {
			case VIP_TOO_LOW: return "string_tishengvipdengjihou";
			case NO_SUCH_ITEM: return "string_daojubucunzai";
			case NOT_FOR_SALE: return "string_feimaipin";
			case EVENT_OVER: return "string_huodongyiguoqi";
			case LIMIT_REACHED: return "string_xiangou3ge";
			case GUILD_ONLY: return "string_jiarugonghuicainengmai";
			default: return "string_qitacuowu";
		}
	}

	void ShowActivity(const Text &tab)
	{
		Activity::RequestPage(tab);
		Popup::Show("ui_activity", "activity");
	}
}

struct UserBag::BagAction {
	const char *label = "string_shiyong";
	bool isGreen = false;
	// None for an action that uses the item.
	void (UserBag::*run)() = nullptr;
};

const UserBag::BagAction &UserBag::ActionOf(const Text &name)
{
	static const BagAction USE;
	static const map<Text, BagAction> OTHERS{
		{"buy", {.label = "string_goumai", .run = &UserBag::Buy}},
		{"sell", {.label = "string_chushou", .run = &UserBag::Sell}},
		{"give", {.label = "string_zengsong", .isGreen = true, .run = &UserBag::Give}},
		{"combo", {.label = "string_hecheng", .isGreen = true, .run = &UserBag::Combine}},
		{"resolve", {.label = "分解", .run = &UserBag::Resolve}},
		{"exchange", {.label = "string_exchange", .run = &UserBag::Exchange}},
		{"phone_card", {.run = &UserBag::UsePhoneCard}},
		{"shenqisuipian", {.label = "string_hecheng", .isGreen = true}},
		{"wishweelsuipian", {.label = "string_hecheng", .isGreen = true}},
	};
	const auto found = OTHERS.find(name);
	return found == OTHERS.end() ? USE : found->second;
}

void BagItem::SetItemData(const BagItemInfo &item, bool isChosen)
{
	itemId = item.itemId;
	icon->sprite = Asset::LoadSprite("atlas_icon", BagAmount::Icon(item.itemId));
	selectLight->SetActive(isChosen);
	buy_tip->SetActive(item.count < 1);
	num->node->SetActive(item.count > 0);
	num->text = Readable::FormatCount(item.count);
}

void BagItem::OnBtnItem() { EventCenter::Trigger("click_bag_item", {itemId}); }

void UserBag::OnStart()
{
	detail->SetActive(false);
	ShowItems();
	NetSender::BagInfo();
}

void UserBag::OnBagItemBuy(Args args)
{
	const auto result = args.At(0).As<int32_t>();
	NetSender::BagInfo();
	if(result == BOUGHT) {
		const BagOrder bought = BagBuyItem::lastOrder();
		HeldGains::MarkSeen(bought.itemId, bought.count);
		const Text name = Config::ItemName(bought.itemId);
		return MessageBox::ShowText(Config::Str("string_goumaichenggong") + "\n" + name + " x" + to_string(bought.count),
			{.itemId = bought.itemId, .count = bought.count});
	}

	if(result == NO_DIAMONDS)
		return NS_SLOTS::SlotsStore::AskForDiamonds();
	MessageBox::ShowText(RefusalText(result));
}

void UserBag::OnBtnClick(const Text &action)
{
	if(!Config::GetItem(curSelectItemId))
		return;
	if(const BagAction &known = ActionOf(action); known.run)
		(this->*known.run)();
	else if(!UseItem(action))
		OpenWindowFor(action);
}

void UserBag::ShowItems()
{
	const vector<const BagItemInfo *> owned = Bag::Items();
	items->Fill(int(owned.size()), {this, &UserBag::ShowItem});
	if(!owned.empty())
		Select(Bag::GetItemInfoById(curSelectItemId) ? curSelectItemId : owned[0]->itemId);
}

void UserBag::ShowItem(int i, Ref<Node> row)
{
	const BagItemInfo &item = *Bag::Items().at(i);
	row->Get<BagItem>()->SetItemData(item, item.itemId == curSelectItemId);
}

void UserBag::Select(int32_t itemId)
{
	const BagItemInfo *item = Bag::GetItemInfoById(itemId);
	Obj<Config::Item> info = item ? Config::GetItem(item->itemId) : nullptr;
	if(!info)
		return;

	curSelectItemId = item->itemId;
	items->Refresh();
	detail->SetActive(true);

	const bool isFury = item->itemId == ItemId::FURY;
	itemName->text = Config::Str(isFury ? "string_kuangbao" + to_string(BagAmount::FuryLevel()) : info->itemName);
	itemDes->text = Texts::Replace(Describe(*item, *info), "|", "\n");
	if(item->expires)
		itemDes->text += "\n" + Texts::Format(Config::Str("string_Xhouzidongxiaohui"), {GetOverDueTime(item->expires)});

	itemNum->text = item->count > 0 ? "x" + Readable::FormatCount(item->count) : "";
	itemIcon->sprite = Asset::LoadSprite("atlas_icon", BagAmount::Icon(item->itemId));
	ShowActions();
}

void UserBag::ShowActions()
{
	constexpr float BUTTONS_Y = -117;
	constexpr float CENTRE_X = 0, SIDE_X = 76;

	vector<Text> actions;
	for(const Text &action : Bag::Actions(curSelectItemId))
		actions.push_back(action);

	const bool hasTwo = actions.size() > 1;
	btnLeft->node->SetActive(!actions.empty());
	btnRight->node->SetActive(hasTwo);
	btnLeft->node->localPos = {hasTwo ? -SIDE_X : CENTRE_X, BUTTONS_Y, 0};
	btnRight->node->localPos = {SIDE_X, BUTTONS_Y, 0};

	actions.resize(MAX_ACTIONS);
	action1 = actions[0];
	action2 = actions[1];

	for(auto [button, label, action] : {tuple(btnLeft, labBtnLeft, action1), {btnRight, labBtnRight, action2}}) {
		const BagAction &known = ActionOf(action);
		label->text = Config::Str(known.label);
		button->node->Get<Image>()->sprite = Asset::LoadSprite("atlas_common", known.isGreen ? "common_btn_green" : "common_btn_yellow");
	}
}

void UserBag::Buy()
{
	if(auto goods = VIP_GOODS.find(curSelectItemId); goods != VIP_GOODS.end() && Me::vipLevel < goods->second.minVipLevel)
		return MessageBox::ShowText(goods->second.reason);
	if(Bag::Count(curSelectItemId) >= Config::GetItem(curSelectItemId)->maxNumber)
		return MessageBox::ShowText("string_daojushuliangshangxian");
	BagAmount::Open<BagBuyItem>("bag_buy", curSelectItemId);
}

void UserBag::Sell() { BagAmount::Open<BagSellItem>("bag_sell", curSelectItemId); }

void UserBag::Give()
{
	const int32_t minimum = Config::GetItem(curSelectItemId)->trade_limit;
	if(!Bag::tradeStatus)
		MessageBox::ShowText(Texts::Format(Config::Str("string_vip4kaiqizengsong"), {Bag::trade_vip_limit}));
	else if(Bag::Count(curSelectItemId) < minimum)
		MessageBox::ShowText(Texts::Format(Config::Str("string_xuyaoyongyoucainengzengsong"), {minimum}));
	else
		BagAmount::Open<BagSendItem>("bag_send", curSelectItemId);
}

void UserBag::Combine()
{
	if(Bag::Count(curSelectItemId) < GameRules::COMBINE_COUNT)
		MessageBox::ShowText("string_nindehedanbuzu10ge");
	else {
		MessageBox::AskAbout({.itemId = curSelectItemId, .count = GameRules::COMBINE_COUNT},
			Config::Str("string_shifoushiyong10gehedanhecheng"), "string_hecheng", {this, &UserBag::SendCombine});
	}
}

void UserBag::SendCombine() { NetSender::ComboNbomb(); }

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

void UserBag::SendResolve() { NetSender::RequestResolve(Config::GetServeId(curSelectItemId)); }

void UserBag::Exchange()
{
	if(const BagItemInfo *item = Bag::GetItemInfoById(curSelectItemId)) {
		MessageBox::AskAbout({.itemId = curSelectItemId, .count = item->spare},
			Texts::Format(Config::Str("string_exchange_spare"), {item->spare, item->diamonds}), "string_exchange",
			{this, &UserBag::SendExchange});
	}
}

void UserBag::SendExchange()
{
	if(const BagItemInfo *item = Bag::GetItemInfoById(curSelectItemId))
		NetSender::BagItemRecycle(int(item->spare), Config::GetServeId(curSelectItemId));
}

void UserBag::UsePhoneCard()
{
	if(Ref<BagUseCard> window = Popup::Show<BagUseCard>("slots_bag", "bag_card_use"))
		window->SetData(curSelectItemId);
}

// False for items that are used elsewhere.
bool UserBag::UseItem(const Text &action)
{
	const int serverId = Config::GetItem(curSelectItemId)->serve_id;

	if(action.starts_with("jiguangbaoxiang"))
		NetSender::BagUseLaserBox(action, curSelectItemId);
	else if(action == "jijiazhixin")
		NetSender::BatteryUpgrade(curSelectItemId, SkinId::GUARDIAN);
	else if(WING_BOXES.contains(action))
		NetSender::SendUseWingBox(serverId);
	else if(CANNONS.contains(action))
		NetSender::WeaponUseFromBag(serverId);
	else
		return false;
	return true;
}

void UserBag::OpenWindowFor(const Text &action)
{
	if(action == "egg")
		return OpenActivity(ActivityName::LUCKY_STRIKE);
	if(action == "torpedo")
		return OpenActivity(ActivityName::SHARK_HUNT);

	if(FESTIVAL_TOKENS.contains(action))
		ShowActivity("theme_exchange");
	else if(RELICS.contains(action))
		Artifact::Open(action);
	else if(CARD_FRAGMENTS.contains(action))
		Popup::Show("ui_warcraft", "warcraft_main");
	else if(action == "caiquan")
		Popup::Show("slots_caiquan", "caiquan");
	else
		return;
	CloseWindow();
}

void UserBag::OpenActivity(const Text &tab)
{
	CloseWindow();
	ActivityUtils::OpenAfterDownload([tab] { ShowActivity(tab); });
}

REFLECT(BagItem, Component)
{
	FIELDS(icon, selectLight, buy_tip, num, itemId);
	METHODS(OnBtnItem);
}

REFLECT(UserBag, WindowBase)
{
	FIELDS(items, detail, itemName, itemDes, itemNum, itemIcon, btnLeft, btnRight, labBtnLeft, labBtnRight);
	METHODS(OnBtnLeft, OnBtnRight);
	ON_EVENT("click_bag_item", ClickBagItem);
	ON_EVENT("bag_item_buy", OnBagItemBuy);
	ON_EVENT("bag_item_change", OnBagItemChange);
	ON_EVENT("item_list_recive", OnBagItemChange);
}
}

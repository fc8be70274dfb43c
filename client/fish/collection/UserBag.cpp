#include "UserBag.h"

#include "Artifact.h"
#include "BagDialogs.h"
#include "BagUseCard.h"
#include "CollectionSender.h"
#include "client/View.h"
#include "client/core/GameRules.h"
#include "client/core/ItemId.h"
#include "client/core/ServerClock.h"
#include "client/core/SkinId.h"
#include "client/fish/table/TableSender.h"
#include "client/fish/table/VipGoods.h"
#include "client/net/CommonSender.h"
#include "client/player/Me.h"
#include "client/tables/Items.h"
#include "client/tables/Readable.h"
#include "client/ui/docks/ActivityName.h"
#include "client/ui/docks/ActivityUtils.h"
#include "client/ui/questions/MessageBox.h"
#include "client/ui/windows/Popup.h"
#include "engine/core/DateTime.h"
#include "engine/ui/LongList.h"

using namespace std;

namespace Rivu {
namespace {
	constexpr const char *USE_LABEL = "string_shiyong";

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
			return Config::Str("string_kuangbao" + to_string(Me::furyLevel()) + "miaoshu");
		return item.special.empty() ? Config::Str(info.itemDesc) : item.special;
	}
}

// What a button says and does. The table of items names the actions of each item.
struct UserBag::BagAction {
	vector<Text> names;
	const char *label = USE_LABEL;
	bool isGreen = false;
	void (*run)(UserBag &bag, const Text &name);
};

void BagItem::SetItemData(const BagItemInfo &item, bool isChosen)
{
	itemId = item.itemId;
	icon->sprite = Asset::LoadSprite("atlas_icon", AmountDialog::IconOf(item.itemId));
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
	NetSender::BagInfo();
	BagBuyItem::ShowResult(args.At(0).As<int32_t>());
}

void UserBag::OnBtnClick(const Text &action)
{
	if(!Config::GetItem(curSelectItemId))
		return;
	if(const BagAction *known = FindAction(action))
		known->run(*this, action);
	else
		Log::Warning("The bag has no action " + action);
}

const UserBag::BagAction *UserBag::FindAction(const Text &name)
{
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
	auto action = ranges::find_if(ACTIONS, [&](const BagAction &known) { return ranges::find(known.names, name) != known.names.end(); });
	return action == end(ACTIONS) ? nullptr : action;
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
	itemName->text = Config::Str(isFury ? "string_kuangbao" + to_string(Me::furyLevel()) : info->itemName);
	itemDes->text = Texts::Replace(Describe(*item, *info), "|", "\n");
	if(item->expires)
		itemDes->text += "\n" + Texts::Format(Config::Str("string_Xhouzidongxiaohui"), {GetOverDueTime(item->expires)});

	itemNum->text = item->count > 0 ? "x" + Readable::FormatCount(item->count) : "";
	itemIcon->sprite = Asset::LoadSprite("atlas_icon", AmountDialog::IconOf(item->itemId));
	ShowActions();
}

void UserBag::ShowActions()
{
	constexpr float BUTTONS_Y = -117;
	constexpr float CENTRE_X = 0, SIDE_X = 76;
	const List<Text> actions = Bag::Actions(curSelectItemId);
	btnLeft->node->localPos = {actions.Size() > 1 ? -SIDE_X : CENTRE_X, BUTTONS_Y, 0};
	btnRight->node->localPos = {SIDE_X, BUTTONS_Y, 0};

	int shown = 0;
	for(auto [button, label] : {pair(btnLeft, labBtnLeft), {btnRight, labBtnRight}}) {
		button->node->SetActive(shown < actions.Size());
		if(shown >= actions.Size())
			continue;
		const BagAction *known = FindAction(actions.At(shown++));
		const bool isGreen = known && known->isGreen;
		label->text = Config::Str(known ? known->label : USE_LABEL);
		button->node->Get<Image>()->sprite = Asset::LoadSprite("atlas_common", isGreen ? "common_btn_green" : "common_btn_yellow");
	}
}

void UserBag::PressButton(int index)
{
	if(const List<Text> actions = Bag::Actions(curSelectItemId); index < actions.Size())
		OnBtnClick(actions.At(index));
}

void UserBag::Buy()
{
	if(const char *reason = VipGoods::WhyNotSold(curSelectItemId))
		return MessageBox::ShowText(reason);
	if(Bag::Count(curSelectItemId) >= Config::GetItem(curSelectItemId)->maxNumber)
		return MessageBox::ShowText("string_daojushuliangshangxian");
	AmountDialog::Open<BagBuyItem>("bag_buy", curSelectItemId);
}

void UserBag::Sell() { AmountDialog::Open<BagSellItem>("bag_sell", curSelectItemId); }

void UserBag::Give()
{
	const int32_t minimum = Config::GetItem(curSelectItemId)->trade_limit;
	if(!Bag::trade().tradeStatus)
		MessageBox::ShowText(Texts::Format(Config::Str("string_vip4kaiqizengsong"), {Bag::trade().trade_vip_limit}));
	else if(Bag::Count(curSelectItemId) < minimum)
		MessageBox::ShowText(Texts::Format(Config::Str("string_xuyaoyongyoucainengzengsong"), {minimum}));
	else
		AmountDialog::Open<BagSendItem>("bag_send", curSelectItemId);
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
		MessageBox::AskAbout({.itemId = curSelectItemId, .count = item->spareCount},
			Texts::Format(Config::Str("string_exchange_spare"), {item->spareCount, item->spareDiamonds}), "string_exchange",
			{this, &UserBag::SendExchange});
	}
}

void UserBag::SendExchange()
{
	if(const BagItemInfo *item = Bag::GetItemInfoById(curSelectItemId))
		NetSender::BagItemRecycle(int(item->spareCount), Config::GetServeId(curSelectItemId));
}

void UserBag::UsePhoneCard()
{
	if(Ref<BagUseCard> window = Popup::Show<BagUseCard>("slots_bag", "bag_card_use"))
		window->SetData(curSelectItemId);
}

void UserBag::LeaveFor(const char *bundle, const char *window)
{
	Popup::Show(bundle, window);
	CloseWindow();
}

void UserBag::LeaveForActivity(const Text &tab)
{
	CloseWindow();
	ActivityUtils::PopActivity(tab);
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

/*
 * Shows the player's bag as a list with one item in detail, and passes what the player does with
 * that item to the server or to another window. A tapped row triggers "click_bag_item";
 * ClickBagItem answers by storing the id in curSelectItemId, which the rows, the buttons and the
 * handlers of the actions read. ShowActions gives the two buttons their actions, and OnBtnClick
 * turns an action's name into a call. Where the player is asked first, an AskTo method sends the
 * request. A change of the bag fills the list again and renews the selection.
 */
#include "UserBag.h"

#include "Activity.h"
#include "ActivityUtils.h"
#include "Artifact.h"
#include "BagDialogs.h"
#include "GameRules.h"
#include "HandlerPlayerProperty.h"
#include "InputCheck.h"
#include "InputField.h"
#include "ItemId.h"
#include "Items.h"
#include "LobbySender.h"
#include "LongList.h"
#include "Me.h"
#include "MessageBox.h"
#include "MessageTip.h"
#include "Middle.h"
#include "Popup.h"
#include "Readable.h"
#include "ServerClock.h"
#include "StoreWindow.h"
#include "TableSender.h"
#include "View.h"

using namespace std;

namespace Rivu {
namespace {
	constexpr float CENTRE_X = 0, SIDE_X = 76, BUTTONS_Y = -117;

	struct Look {
		const char *label;
		bool isGreen = false;
	};
	// How a button looks for an action. One that is missing here, such as "egg", gets the label
	// "string_shiyong" and the yellow sprite in ShowActions.
	const map<Text, Look> LOOKS{{"sell", {"string_chushou"}}, {"buy", {"string_goumai"}}, {"give", {"string_zengsong", true}},
		{"combo", {"string_hecheng", true}}, {"shenqisuipian", {"string_hecheng", true}}, {"wishweelsuipian", {"string_hecheng", true}},
		{"resolve", {"分解"}}, {"exchange", {"string_exchange"}}};

	const map<int32_t, const char *> COLOURS{{ItemId::CRYSTAL_PURPLE, "string_zi"}, {ItemId::CRYSTAL_BLUE, "string_lan"},
		{ItemId::CRYSTAL_YELLOW, "string_huang"}, {ItemId::CRYSTAL_RED, "string_hong"}};
	// For the texts of Resolve. Items other than the four crystals give an empty text.
	Text ColourOf(int32_t crystal) { return COLOURS.contains(crystal) ? Config::Str(COLOURS.at(crystal)) : ""; }

	// The VIP level that is required to buy an item.
	struct Wanted {
		int32_t vip;
		const char *why;
	};
	const map<int32_t, Wanted> WANTED{{ItemId::NBOMB, {2, "string_xuyaoVIP2cainenggoumaihedanjinengo"}},
		{ItemId::SUPER_NBOMB, {5, "string_xuyaoVIP5cainenggoumaichaojihedanjinengo"}},
		{ItemId::FURY, {3, "string_xuyaoVIP3cainenggoumaikuangbaojinengo"}},
		{ItemId::UNION_HORN, {4, "string_xuyaoVIP4cainenggoumaigonghuihaojiaoo"}}};

	// The remaining time in its largest unit.
	Text GetOverDueTime(int64_t expires)
	{
		int64_t left = expires - ServerClock::GetServerNowTime() / 1000;
		// The units run from large to small, and the first that fits is used with its remainder
		// cut off: 90000 seconds give 1 of 86400, and 7199 seconds give 1 of 3600. In the opposite
		// order, seconds would win over the larger units.
		for(auto [unit, words] : {pair(86400, "string_Xtian2"), {3600, "string_Xxiaoshi"}, {60, "string_Xfenzhong"}, {1, "string_Xmiao"}})
			if(left >= unit)
				return Texts::Format(Config::Str(words), {left / unit});
		return "";
	}

	// Opens the activities window after its assets are loaded.
	struct ToActivity : Shared {
		void Open()
		{
			Activity::showTab = tab;
			Popup::Show("ui_activity", "activity");
		}

		Text tab;
	};
}

void BagItem::SetItemData(const BagItemInfo &item, bool isChosen)
{
	itemId = item.itemId;
	icon->sprite = Asset::LoadSprite("atlas_icon", BagAmount::Icon(item.itemId));
	selectLight->SetActive(isChosen);
	// An item can be listed with a count of 0; it then shows buy_tip in place of the number.
	buy_tip->SetActive(item.count < 1);
	num->node->SetActive(item.count > 0);
	num->text = Readable::FormatCount(item.count);
}

void BagItem::OnBtnItem() { EventCenter::Trigger("click_bag_item", {itemId}); }

void UserBag::OnStart()
{
	// Hidden first, because OnBagItemChange shows the detail again through ClickBagItem if there
	// is an item to select. The list starts with what Bag holds already, before newer data is
	// requested.
	detail->SetActive(false);
	OnBagItemChange({});
	NetSender::BagInfo();
}

void UserBag::OnBagItemChange(Args)
{
	items->Fill(Bag::items.Size(), {this, &UserBag::ShowItem});
	if(!Bag::items.Size())
		return;
	// Keeps the selection while its item is still in the bag, and otherwise takes the first one.
	// That needs at least one item, hence the return above.
	ClickBagItem({Bag::items.Has(curSelectItemId) ? curSelectItemId : Bag::items.Keys().At(0)});
}

void UserBag::ShowItem(int place, Ref<Node> row)
{
	int32_t id = Bag::items.Keys().At(place);
	row->Get<BagItem>()->SetItemData(*Bag::items.At(id), id == curSelectItemId);
}

void UserBag::ClickBagItem(Args args)
{
	// An id that is not in the bag, or that has no entry in the item table, leaves the selection
	// and the detail as they were.
	Obj<BagItemInfo> item = Bag::GetItemInfoById(args.At(0).As<int32_t>());
	Obj<Config::Item> info = item ? Config::GetItem(item->itemId) : nullptr;
	if(!info)
		return;
	// Set before Refresh, since ShowItem compares the rows with it to light the chosen one.
	curSelectItemId = item->itemId;
	items->Refresh();
	detail->SetActive(true);
	Text level = to_string(BagAmount::FuryLevel());
	// Fury takes its name and description from the texts of its level: "string_kuangbao2" and
	// "string_kuangbao2miaoshu" at level 2. For other items, a `special` text goes before the
	// description in the table. A "|" stands for a line break.
	bool isFury = item->itemId == ItemId::FURY;
	itemName->text = Config::Str(isFury ? "string_kuangbao" + level : info->itemName);
	itemDes->text = Texts::Replace(isFury ? Config::Str("string_kuangbao" + level + "miaoshu")
			: item->special.empty()       ? Config::Str(info->itemDesc)
										  : item->special,
		"|", "\n");
	if(item->expires)
		itemDes->text += "\n" + Texts::Format(Config::Str("string_Xhouzidongxiaohui"), {GetOverDueTime(item->expires)});
	itemNum->text = item->count > 0 ? "x" + Readable::FormatCount(item->count) : "";
	itemIcon->sprite = Asset::LoadSprite("atlas_icon", BagAmount::Icon(item->itemId));
	ShowActions();
}

void UserBag::ShowActions()
{
	vector<Text> actions;
	// There are only two buttons, so actions after the second are dropped.
	for(const Text &action : Bag::Actions(curSelectItemId))
		if(actions.size() < 2)
			actions.push_back(action);
	btnLeft->node->SetActive(!actions.empty());
	btnRight->node->SetActive(actions.size() > 1);
	btnLeft->node->localPos = {actions.size() > 1 ? -SIDE_X : CENTRE_X, BUTTONS_Y, 0};
	btnRight->node->localPos = {SIDE_X, BUTTONS_Y, 0};
	// Pads with empty texts, so that both places can be read even with fewer than two actions. The
	// button of an empty action is hidden already.
	actions.resize(2);
	action1 = actions[0];
	action2 = actions[1];
	for(auto [button, label, action] : {tuple(btnLeft, labBtnLeft, action1), {btnRight, labBtnRight, action2}}) {
		auto known = LOOKS.find(action);
		Look look = known == LOOKS.end() ? Look{"string_shiyong"} : known->second;
		label->text = Config::Str(look.label);
		button->node->Get<Image>()->sprite = Asset::LoadSprite("atlas_common", look.isGreen ? "common_btn_green" : "common_btn_yellow");
	}
}

// Runs an action by its name. Names with a method of their own are looked up in `handlers` first,
// the others are compared one by one or by group. An unknown name does nothing.
void UserBag::OnBtnClick(const Text &action)
{
	static const map<Text, void (UserBag::*)()> handlers{{"buy", &UserBag::Buy}, {"give", &UserBag::Give}, {"combo", &UserBag::Combine},
		{"resolve", &UserBag::Resolve}, {"exchange", &UserBag::Exchange}};
	static const set<Text> wingBoxes{
		"yushenhuanyilihe", "rongyaozhiguanglihe", "guangsuchuansuolihe", "zhandouzhiyi", "bainiaochaofenglihe", "hanbinghuanyulihe"};
	static const set<Text> cannons{"caishen", "dahuangfeng", "hongtaoqishi", "ruishouyingchun", "longtoupao", "longwang", "taotie",
		"shouhuzhe", "lueduozhe", "zhandouleiting", "dianfengzhanshen"};
	static const set<Text> tokens{"xueqiu", "labazhou", "ruyifu", "jiaozi", "tanghulu", "shengdanmao", "yuanxiao", "chouma"};
	static const set<Text> artifacts{"jubaopen", "lianjinlu", "fantianyin"},
		fragments{"alisuipian", "zhubajiesuipian", "sunwukongsuipian", "nezhasuipian"};
	// Buy and Give read the item's entry in the table without a check of their own, so an item
	// without one has to stop here.
	Obj<Config::Item> info = Config::GetItem(curSelectItemId);
	if(!info)
		return;
	if(auto handler = handlers.find(action); handler != handlers.end())
		(this->*handler->second)();
	else if(action == "sell")
		BagAmount::Open<BagSellItem>("bag_sell", curSelectItemId);
	else if(action == "phone_card") {
		if(Ref<BagUseCard> window = Popup::Show<BagUseCard>("slots_bag", "bag_card_use"))
			window->SetData(curSelectItemId);
	}
	else if(action.starts_with("jiguangbaoxiang"))
		NetSender::BagUseLaserBox(action, curSelectItemId);
	else if(action == "jijiazhixin")
		NetSender::BatteryUpgrade(curSelectItemId, 109);
	else if(wingBoxes.contains(action))
		NetSender::SendUseWingBox(info->serve_id);
	else if(cannons.contains(action))
		NetSender::WeaponUseFromBag(info->serve_id);
	else if(action == "egg" || action == "torpedo")
		OpenActivity(action == "egg" ? "鸿运当头" : "狩猎大白鲨");
	else if(tokens.contains(action)) {
		Activity::showTab = "theme_exchange";
		Popup::Show("ui_activity", "activity");
		CloseWindow();
	}
	else if(artifacts.contains(action)) {
		Artifact::initArtifact = action;
		Middle::Show("ui_artifact", "main");
		CloseWindow();
	}
	else if(fragments.contains(action)) {
		Popup::Show("ui_warcraft", "warcraft_main");
		CloseWindow();
	}
	else if(action == "caiquan") {
		Popup::Show("slots_caiquan", "caiquan");
		CloseWindow();
	}
}

void UserBag::Buy()
{
	// The first test that fails explains itself. At VIP level 1, ItemId::NBOMB is refused because
	// it asks for 2; items missing from WANTED need no level.
	if(auto wanted = WANTED.find(curSelectItemId); wanted != WANTED.end() && Me::vipLevel < wanted->second.vip)
		return MessageBox::ShowText(wanted->second.why);
	if(Bag::Count(curSelectItemId) >= Config::GetItem(curSelectItemId)->maxNumber)
		return MessageBox::ShowText("string_daojushuliangshangxian");
	BagAmount::Open<BagBuyItem>("bag_buy", curSelectItemId);
}

void UserBag::Give()
{
	int32_t least = Config::GetItem(curSelectItemId)->trade_limit;
	if(!Bag::tradeStatus)
		MessageBox::ShowText(Texts::Format(Config::Str("string_vip4kaiqizengsong"), {Bag::trade_vip_limit}));
	else if(Bag::Count(curSelectItemId) < least)
		MessageBox::ShowText(Texts::Format(Config::Str("string_xuyaoyongyoucainengzengsong"), {least}));
	else
		BagAmount::Open<BagSendItem>("bag_send", curSelectItemId);
}

void UserBag::Combine()
{
	// Exactly COMBINE_COUNT pieces are enough. Nothing is sent here: AskToCombine does that as the
	// callback of the question.
	if(Bag::Count(curSelectItemId) < GameRules::COMBINE_COUNT)
		MessageBox::ShowText("string_nindehedanbuzu10ge");
	else
		MessageBox::Ask(Config::Str("string_shifoushiyong10gehedanhecheng"), "string_hecheng", {this, &UserBag::AskToCombine});
}

void UserBag::Resolve()
{
	Text colour = ColourOf(curSelectItemId);
	if(Bag::Count(curSelectItemId) < GameRules::COMBINE_COUNT)
		MessageBox::ShowText(Texts::Format(Config::Str("string_nindeshuijingbuzu10ge"), {colour}));
	else
		MessageBox::Ask(Texts::Format(Config::Str("string_shifoufenjie10gejingshi"), {colour}), "分解", {this, &UserBag::AskToResolve});
}

void UserBag::Exchange()
{
	Obj<BagItemInfo> item = Bag::GetItemInfoById(curSelectItemId);
	MessageBox::Ask(Texts::Format(Config::Str("string_exchange_spare"), {item->spare, item->diamonds}), "string_exchange",
		{this, &UserBag::AskToExchange});
}

void UserBag::AskToExchange()
{
	// Looked up again, because the bag may have changed while the question was open. If the item
	// is gone, nothing is sent.
	if(Obj<BagItemInfo> item = Bag::GetItemInfoById(curSelectItemId))
		NetSender::BagItemRecycle(int(item->spare), Config::GetServeId(curSelectItemId));
}

void UserBag::AskToCombine() { NetSender::ComboNbomb(); }
void UserBag::AskToResolve() { NetSender::RequestResolve(Config::GetServeId(curSelectItemId)); }

// The bag closes before the fetch is started, so the tab and the callback belong to the ToActivity
// service and not to this window. The tab is set first, since Open reads it when the fetch calls
// back.
void UserBag::OpenActivity(const Text &tab)
{
	Service<ToActivity>().tab = tab;
	CloseWindow();
	ActivityUtils::Fetch({&Service<ToActivity>(), &ToActivity::Open});
}

void UserBag::OnBagItemBuy(Args args)
{
	// The place in this array is the server's result code: 0 is success, and 2 gives
	// "string_tishengvipdengjihou". New texts must keep that order.
	static constexpr const char *RESULT_TEXTS[] = {"string_goumaichenggong", "string_zuanshibuzu", "string_tishengvipdengjihou",
		"string_daojubucunzai", "string_feimaipin", "string_huodongyiguoqi", "string_xiangou3ge", "string_jiarugonghuicainengmai"};
	int32_t code = args.At(0).As<int32_t>();
	NetSender::BagInfo();
	if(!code) {
		// The answer is read for its code alone; the item and the count come from the order that
		// BagBuyItem has noted.
		auto [itemId, count] = pair<int32_t, int32_t>(BagBuyItem::ordered);
		HandlerPlayerProperty::MarkTold(itemId, count);
		return MessageBox::ShowText(Config::Str(RESULT_TEXTS[0]) + "\n" + Config::Str(Config::items.Get(itemId, &Config::Item::itemName)) +
			" x" + to_string(count));
	}
	constexpr int32_t NO_DIAMONDS = 1;
	if(code == NO_DIAMONDS)
		return NS_SLOTS::SlotsStore::AskForDiamonds();
	// Codes outside the array, such as -1 or 8, get a fallback text instead of an invalid read.
	MessageBox::ShowText(code >= 0 && code < int32_t(size(RESULT_TEXTS)) ? RESULT_TEXTS[code] : "string_qitacuowu");
}

void BagUseCard::SetData(int32_t itemId)
{
	Obj<BagItemInfo> card = Bag::GetItemInfoById(itemId);
	// An item can hold several ids, of which the first is used. Without an item or ids, cardId is
	// 0.
	cardId = card && card->idArray.Size() ? card->idArray.At(0) : 0;
}

void BagUseCard::OnBtnOK()
{
	if(!InputCheck::CheckPhoneNumberFormat(phoneNum->GetText()))
		return MessageTip::ShowText("请输入正确的电话号码");
	NetSender::BagItemUseCard(int(cardId), phoneNum->GetText());
	CloseWindow();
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

REFLECT(BagUseCard, WindowBase)
{
	FIELDS(phoneNum);
	METHODS(OnBtnOK);
}
}

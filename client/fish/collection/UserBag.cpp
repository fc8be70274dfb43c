/*
 * Fills the grid of the bag and shows the chosen item beside it. Opening the window draws what Bag
 * already holds and requests the bag, and the events of a changed bag draw it again. A click on a
 * cell travels as click_bag_item to Select, which stores curSelectItemId; the highlight, the
 * details and the buttons all follow from that id.
 */
#include "UserBag.h"

#include "BagDialogs.h"
#include "client/View.h"
#include "client/core/ItemId.h"
#include "client/core/ServerClock.h"
#include "client/net/CommonSender.h"
#include "client/player/Me.h"
#include "client/tables/ItemPicture.h"
#include "client/tables/Items.h"
#include "client/tables/Readable.h"
#include "engine/core/DateTime.h"
#include "engine/ui/LongList.h"

using namespace std;

namespace Rivu {
namespace {
	// The remaining time in its largest unit.
	Text GetOverDueTime(Moment expires)
	{
		// The units run from large to small and the division drops the rest: 7300 seconds are less
		// than a day and give 2 hours. Once the time is up no unit fits, and the text is empty.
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
		// The key for fury contains the player's level: level 3 gives string_kuangbao3miaoshu. For
		// other items a special text goes before the one in the table.
		if(item.itemId == ItemId::FURY)
			return Config::Str("string_kuangbao" + to_string(Me::furyLevel()) + "miaoshu");
		return item.special.empty() ? Config::Str(info.itemDesc) : item.special;
	}
}

void BagItem::SetItemData(const BagItemInfo &item, bool isChosen)
{
	itemId = item.itemId;
	icon->sprite = ItemPicture::Owned(item.itemId);
	selectLight->SetActive(isChosen);
	// An item with a count of 0 can still have a cell, which then shows buy_tip in place of the
	// number.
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

void UserBag::OnBagItemBuy(int itemId)
{
	NetSender::BagInfo();
	BagBuyItem::ShowResult(itemId);
}

void UserBag::ShowItems()
{
	const vector<const BagItemInfo *> owned = Bag::Items();
	items->Fill(int(owned.size()), {this, &UserBag::ShowItem});
	// Keeps the selection across a redraw while the item is still in the bag, and otherwise falls
	// back to the first one.
	if(!owned.empty())
		Select(Bag::GetItemInfoById(curSelectItemId) ? curSelectItemId : owned[0]->itemId);
}

void UserBag::ShowItem(int i, Ref<Node> row)
{
	const BagItemInfo &item = *Bag::Items().at(i);
	row->Get<BagItem>()->SetItemData(item, item.itemId == curSelectItemId);
}

void UserBag::Select(int itemId)
{
	const BagItemInfo *item = Bag::GetItemInfoById(itemId);
	Obj<Config::Item> info = item ? Config::GetItem(item->itemId) : nullptr;
	// An id that is missing from the bag or the table leaves the earlier selection and its details
	// as they are.
	if(!info)
		return;

	// Must be set before Refresh, since ShowItem compares each row with it to light the chosen
	// one.
	curSelectItemId = item->itemId;
	items->Refresh();
	detail->SetActive(true);

	const bool isFury = item->itemId == ItemId::FURY;
	itemName->text = Config::Str(isFury ? "string_kuangbao" + to_string(Me::furyLevel()) : info->itemName);
	itemDes->text = Texts::Replace(Describe(*item, *info), "|", "\n");
	if(item->expires != Moment::NONE)
		itemDes->text += "\n" + Texts::Format(Config::Str("string_Xhouzidongxiaohui"), {GetOverDueTime(item->expires)});

	itemNum->text = item->count > 0 ? "x" + Readable::FormatCount(item->count) : "";
	itemIcon->sprite = ItemPicture::Owned(item->itemId);
	ShowActions();
}

void UserBag::ShowActions()
{
	constexpr float BUTTONS_Y = -117;
	constexpr float CENTRE_X = 0, SIDE_X = 76;
	const SharedList<Text> actions = Bag::Actions(curSelectItemId);
	// A single action puts the left button in the centre; two put the buttons at -76 and 76.
	btnLeft->node->localPos = {actions.Size() > 1 ? -SIDE_X : CENTRE_X, BUTTONS_Y, 0};
	btnRight->node->localPos = {SIDE_X, BUTTONS_Y, 0};

	int shown = 0;
	for(auto [button, label] : {pair(btnLeft, labBtnLeft), {btnRight, labBtnRight}}) {
		button->node->SetActive(shown < actions.Size());
		if(shown >= actions.Size())
			continue;
		// An action that FindAction does not know still gets a button, yellow and with the usual
		// label.
		const BagAction *known = FindAction(actions.At(shown++));
		const bool isGreen = known && known->isGreen;
		label->text = Config::Str(known ? known->label : USE_LABEL);
		button->node->Get<Image>()->sprite = Asset::LoadSprite("atlas_common", isGreen ? "common_btn_green" : "common_btn_yellow");
	}
}

void UserBag::PressButton(int index)
{
	// The actions are looked up anew at each press, and an index beyond them does nothing.
	if(const SharedList<Text> actions = Bag::Actions(curSelectItemId); index < actions.Size())
		OnBtnClick(actions.At(index));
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

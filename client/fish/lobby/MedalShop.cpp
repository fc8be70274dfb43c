#include "MedalShop.h"

#include "ActivityMessages.h"
#include "Bag.h"
#include "ItemId.h"
#include "Items.h"
#include "MessageBox.h"
#include "Numbers.h"
#include "StoreSender.h"
#include "View.h"

using namespace std;

namespace Rivu {
void MedalShopItem::SetItemData(const MedalStore::Item &record)
{
	id = record.id;
	nameStr = record.displayName;
	price = MedalStore::Price(id);
	textName->text = Config::Str(nameStr);
	bool isCoins = record.itemId == "user:chip";
	count = ItemId::IsWing(Config::GetItemId(record.itemId)) ? GrowUpItemData::GetItemCount(Config::GetItemId(record.itemId), record.count) : (isCoins ? "" : "x") + Numbers::Grouped(record.count);
	textCount->text = count;
	medalNum->text = Numbers::Grouped(price);
	Text picture = isCoins ? "icon_gold4" : record.itemId == "user:diamond" ? "icon_diamond4" : Config::GetItemIcon(record.itemId);
	icon->sprite = Asset::LoadSprite("atlas_icon", picture);
}

void MedalShopItem::OnBtnItem()
{
	MessageBox::Ask(Texts::Format(Config::Str("string_xunzhanghuanqu"), {Numbers::Grouped(price), Config::Str(nameStr) + " " + count}), {this, &MedalShopItem::Order});
}

void MedalShopItem::Order() { NetSender::OrderTransaction(id); }

void MedalShop::OnStart()
{
	if(MedalStore::medalShopItems.empty())
		NetSender::RequestStoreConfig();
	InitScrollView();
}

void MedalShop::InitScrollView() { content->Fill(int(MedalStore::medalShopItems.size()), {this, &MedalShop::Show}); }

REFLECT(MedalShopItem, Component)
{
	FIELDS(textName, medalNum, textCount, icon);
	METHODS(OnBtnItem);
}
REFLECT(MedalShop, WindowBase)
{
	FIELDS(content);
	HEARS("medal_shop_data_chg", OnEvtMedalDataChange);
	HEARS("shop_charge_success", OnEvtMedalDataChange);
}
}

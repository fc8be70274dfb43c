#include "MedalShop.h"

#include "ActivityMessages.h"
#include "Bag.h"
#include "GameReward.h"
#include "GoldFly.h"
#include "HandlerPlayerProperty.h"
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
	itemId = Config::GetItemId(record.itemId);
	number = record.count;
	textName->text = Config::Str(nameStr);
	bool isCoins = itemId == Money::COINS;
	count = ItemId::IsWing(itemId) ? GrowUpItemData::GetItemCount(itemId, number) : (isCoins ? "" : "x") + Numbers::Format(number);
	textCount->text = count;
	medalNum->text = Numbers::Format(price);
	Text picture = isCoins ? "icon_gold4" : record.itemId == "user:diamond" ? "icon_diamond4" : Config::GetItemIcon(record.itemId);
	icon->sprite = Asset::LoadSprite("atlas_icon", picture);
}

void MedalShopItem::OnBtnItem()
{
	if(agreed.contains(id))
		return Order();
	MessageBox::Ask(Texts::Format(Config::Str("string_xunzhanghuanqu"), {Numbers::Format(price), Config::Str(nameStr) + " " + count}),
		"string_exchange", {this, &MedalShopItem::Order});
}

void MedalShopItem::Order()
{
	agreed.insert(id);
	NetSender::OrderTransaction(id);
}

// Coins fly to the wallet without a window, so that the player can buy again at once.
void MedalShopItem::OnExchanged(Args args)
{
	if(args.At(0).ToText() != id)
		return;
	MsgGiftItem got(itemId, number, HandlerPlayerProperty::eventId);
	got._cause = "string_medal_shop";
	if(itemId == Money::COINS)
		NS_SLOTS::SlotsEffectGoldFly::ToWallet(icon->node, {got}, 0.6f, true);
	else
		GameReward::ShowReward({got});
}

void MedalShop::OnStart()
{
	MedalShopItem::agreed.clear();
	if(MedalStore::medalShopItems.empty())
		NetSender::RequestStoreConfig();
	InitScrollView();
}

void MedalShop::InitScrollView() { content->Fill(int(MedalStore::medalShopItems.size()), {this, &MedalShop::Show}); }

REFLECT(MedalShopItem, Component)
{
	FIELDS(textName, medalNum, textCount, icon);
	METHODS(OnBtnItem);
	ON_EVENT("huanqu_success", OnExchanged);
}

REFLECT(MedalShop, WindowBase)
{
	FIELDS(content);
	ON_EVENT("medal_shop_data_chg", OnEvtMedalDataChange);
	ON_EVENT("shop_charge_success", OnEvtMedalDataChange);
}
}

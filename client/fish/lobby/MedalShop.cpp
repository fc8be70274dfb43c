#include "MedalShop.h"

#include "Bag.h"
#include "GameReward.h"
#include "GoldFly.h"
#include "ItemId.h"
#include "Items.h"
#include "MessageBox.h"
#include "Numbers.h"
#include "Readable.h"
#include "StoreSender.h"
#include "View.h"

using namespace std;

namespace Rivu {
namespace {
	Text IconOf(const MedalStore::Item &item)
	{
		switch(Config::GetMoneyId(item.itemId)) {
			case Money::COINS: return "icon_gold4";
			case Money::DIAMONDS: return "icon_diamond4";
			default: return Config::GetItemIcon(item.itemId);
		}
	}

	bool IsMoney(int32_t itemId) { return itemId == Money::COINS || itemId == Money::DIAMONDS; }

	// Wings are counted in days.
	Text CountOf(int32_t itemId, int64_t count)
	{
		if(ItemId::IsWing(itemId))
			return Readable::RentalTime(count);
		return (IsMoney(itemId) ? "" : "x") + Numbers::Format(count);
	}
}

void MedalShopItem::SetItemData(const MedalStore::Item &item)
{
	id = item.id;
	nameStr = item.displayName;
	price = MedalStore::Price(id);
	goods = {.itemId = Config::GetItemId(item.itemId), .count = item.count};
	countText = CountOf(goods.itemId, goods.count);
	textName->text = Config::Str(nameStr);
	textCount->text = countText;
	medalNum->text = Numbers::Format(price);
	icon->sprite = Asset::LoadSprite("atlas_icon", IconOf(item));
}

void MedalShopItem::OnBtnItem()
{
	if(confirmedIds.contains(id))
		return SendOrder();
	const Text name = Config::Str(nameStr);
	// "100 diamonds", but "Fury x3".
	const Text words = IsMoney(goods.itemId) ? countText + " " + Texts::Lower(name) : name + " " + countText;
	MessageBox::AskAbout(goods, Texts::Format(Config::Str("string_xunzhanghuanqu"), {Numbers::Format(price), words}), "string_exchange",
		{this, &MedalShopItem::SendOrder});
}

void MedalShopItem::OnExchanged(Args args)
{
	constexpr float FLIGHT_SECONDS = 0.6f;
	if(args.At(0).ToText() != id || MedalStore::PaidItem().IsEmpty())
		return;
	MsgGiftItem bought = MedalStore::PaidItem().At(0);
	bought._cause = "string_medal_shop";
	// Without a window, so that the player can buy again at once.
	if(bought._id == Money::COINS)
		NS_SLOTS::SlotsEffectGoldFly::ToWallet(icon->node, {bought}, FLIGHT_SECONDS, NS_SLOTS::SlotsEffectGoldFly::SHORT_TRAIL);
	else
		GameReward::ShowReward({bought});
}

void MedalShopItem::SendOrder()
{
	confirmedIds.insert(id);
	NetSender::OrderTransaction(id);
}

void MedalShop::OnStart()
{
	MedalShopItem::ForgetConfirmed();
	if(MedalStore::medalShopItems().empty())
		NetSender::RequestStoreConfig();
	InitScrollView();
}

void MedalShop::InitScrollView() { content->Fill(int(MedalStore::medalShopItems().size()), {this, &MedalShop::ShowItem}); }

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

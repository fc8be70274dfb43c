/*
 * Exchanges medals for items. The window fills its list with a row for each item on offer. A tap
 * on a row asks for confirmation, unless the item was ordered in this window before, and then
 * sends the order through the window, which notes the item's id. A successful exchange comes back
 * as an event that carries an item id, which a row compares with its own before it shows the
 * reward. Changed shop data or a finished charge fills the list anew.
 */
#include "MedalShop.h"

#include "client/View.h"
#include "client/core/ItemId.h"
#include "client/core/Numbers.h"
#include "client/models/Bag.h"
#include "client/platform/BI.h"
#include "client/rewards/GameReward.h"
#include "client/rewards/SlotsEffectGoldFly.h"
#include "client/store/StoreSender.h"
#include "client/tables/ItemPicture.h"
#include "client/tables/Items.h"
#include "client/tables/Readable.h"
#include "client/ui/questions/MessageBox.h"
#include "client/ui/windows/Popup.h"

using namespace std;

namespace Rivu {
namespace {
	bool IsMoney(int itemId) { return itemId == CurrencyId::COINS || itemId == CurrencyId::DIAMONDS; }

	// Wings are counted in days.
	Text CountOf(const MedalStore::Item &item)
	{
		const int itemId = Config::GetItemId(item.itemId);
		if(ItemId::IsWing(itemId))
			return Readable::RentalTime(item.count);
		return (IsMoney(itemId) ? "" : "x") + Numbers::Format(item.count);
	}

	// "100 diamonds", but "Fury x3".
	Text Describe(const MedalStore::Item &item)
	{
		const Text name = Config::Str(item.displayName);
		return IsMoney(Config::GetItemId(item.itemId)) ? CountOf(item) + " " + Texts::Lower(name) : name + " " + CountOf(item);
	}
}

void MedalShopItem::SetItemData(const MedalStore::Item &newItem)
{
	// A copy, so that later taps and exchange events still know the item when the store's list has
	// been replaced.
	item = newItem;
	textName->text = Config::Str(item.displayName);
	textCount->text = CountOf(item);
	medalNum->text = Numbers::Format(MedalStore::Price(item.id));
	icon->sprite = ItemPicture::Of(Config::GetItemId(item.itemId), Heap::LARGE);
}

void MedalShopItem::OnBtnItem()
{
	// The window keeps the confirmed ids, not the row, since a row can be given another item by
	// SetItemData. The row must therefore lie below a MedalShop.
	if(node->FindAbove<MedalShop>()->IsConfirmed(item.id))
		return SendOrder();
	const Text price = Numbers::Format(MedalStore::Price(item.id));
	MessageBox::AskAbout({.itemId = Config::GetItemId(item.itemId), .count = item.count},
		Texts::Format(Config::Str("string_xunzhanghuanqu"), {price, Describe(item)}), "string_exchange", {this, &MedalShopItem::SendOrder});
}

void MedalShopItem::OnExchanged(const Text &itemId)
{
	constexpr float FLIGHT_SECONDS = 0.6f;
	// At(0) below needs at least one reward.
	if(itemId != item.id || MedalStore::PaidRewards().IsEmpty())
		return;
	MsgGiftItem bought = MedalStore::PaidRewards().At(0);
	bought._cause = "string_medal_shop";
	// Without a window, so that the player can buy again at once.
	if(bought._id == CurrencyId::COINS)
		NS_SLOTS::SlotsEffectGoldFly::ToWallet(icon->node, {bought}, FLIGHT_SECONDS, NS_SLOTS::SlotsEffectGoldFly::SHORT_TRAIL);
	else
		GameReward::ShowReward({bought});
}

void MedalShopItem::SendOrder() { node->FindAbove<MedalShop>()->Order(item.id); }

void MedalShop::Open()
{
	BI::Report(CLICK_LOBBY_UI_MEDAL);
	Popup::Show("ui_huanqu_shop", "huanqu_shop");
}

void MedalShop::OnStart()
{
	// The offer is requested only when none is there. The list is filled at once all the same, and
	// filled again when the data changes.
	if(MedalStore::medalShopItems().empty())
		NetSender::RequestStoreConfig();
	InitScrollView();
}

void MedalShop::Order(const Text &itemId)
{
	// Noted as the order goes out, before its answer: the next tap on this item orders without a
	// question.
	confirmedIds.insert(itemId);
	NetSender::OrderTransaction(itemId);
}

// ShowItem uses the row's index in the store's list, so the list must be filled again whenever the
// offer changes.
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

/*
 * Keeps the current offer, the pack bought and the wheel's result, and decides where an offer
 * appears. Messages from the lobby and from a table end in the same two functions, which store the
 * data first and trigger their event last, so that listeners read the new state. An offer that can
 * open nowhere is kept until the player arrives in the lobby.
 */
#include "DoleData.h"

#include "CommonSender.h"
#include "CouponSale.h"
#include "Delivery.h"
#include "EventCenter.h"
#include "GameDataMessage.h"
#include "GiftAction.h"
#include "ItemId.h"
#include "Listen.h"
#include "LobbyPopNotice.h"
#include "NetCenter.h"
#include "PopUpQueue.h"
#include "Popup.h"
#include "Reflect.h"
#include "ServerClock.h"
#include "Where.h"

using namespace std;

namespace Rivu {
namespace {
	void OpenWheel()
	{
		PopUpQueue::Add(PopUpQueue::REWARD, [] {
			// Asked when the queue gets to it, not when it is added, as the wheel may have been
			// opened in between.
			if(!Popup::IsOpen("dole_win"))
				Popup::Show("ui_dole", "dole_win");
		});
	}

	void ShowOffer(const DoleUpdate &offer)
	{
		// A turn still owed goes before everything else, even when `showType` is below 1, and
		// counts as one for the first pack.
		if(offer.needLottery) {
			DoleData::SetBought(offer.gift1);
			OpenWheel();
		}
		else if(offer.showType < 1)
			return;
		else if(Where::IsInLobby())
			NS_SLOTS::GiftActionDeal().ShowWindow(nullptr);
		else if(Where::IsAtTable())
			EventCenter::Trigger("ZHENZHU_SHOW_ROLEMAIN");
		else
			DoleData::Postpone(offer.showType);
	}

	void OnOffer(const MsgDoleUpdate &msg)
	{
		// `ShowOffer` and the listeners of `dole_update` rely on the stored offer and its end, so
		// both are set before them.
		DoleData::Apply(msg);
		NS_SLOTS::GiftActionDeal::SetEndTime(msg.endTime);
		ShowOffer(msg);
		EventCenter::Trigger("dole_update");
	}

	void OnWheelDrawn(const MsgDoleLottery &msg)
	{
		DoleData::BookWin(msg);
		EventCenter::Trigger("dole_win");
	}
}

void DoleData::BookWin(const DoleLottery &msg)
{
	win = msg;
	if(msg.goldTotal > 0)
		rewards = BookItem(Money::COINS, msg.goldTotal);
}

void DoleData::Postpone(int32_t type)
{
	// The first type waiting stays: after 2, a 3 changes nothing.
	if(!showType)
		showType = type;
}

bool DoleData::TakePostponed()
{
	if(showType < 1)
		return false;
	// Cleared on taking, so one postponed offer opens one window.
	showType = 0;
	return true;
}

void DoleData::Release()
{
	info = {};
	buyGift = {};
	win = {};
	showType = -1;
}

bool DoleData::IsRunning() { return LeftTime() > 0; }
// Never negative: with an end at 100 and the clock at 130 it gives 0, as it does without an offer.
int64_t DoleData::LeftTime() { return info ? max<int64_t>(info->endTime - ServerClock::NowSeconds(), 0) : 0; }

void DoleData::Buy(const DoleUpdate::GiftInfo &pack)
{
	// Remembered before the sale, since the delivery may come when the offer has changed. The
	// order carries `prodId`, by which the delivery finds its pack.
	buyGift = pack;
	CouponSale::Offer({.order = pack.prodId, .name = "超值大转盘", .price = pack.price, .subject = {.picture = "wheel"}},
		"string_goumaichaozhidazhuanpan");
}

LISTEN("evt_lobby_arrival", Args)
{
	if(!DoleData::TakePostponed())
		return;
	if(NS_SLOTS::GiftActionDeal::store_deal_tag)
		LobbyPopNotice::Show(LobbyPopNotice::DOLE, "slots_hall_store", "SlotsDeal");
	else
		LobbyPopNotice::Show(LobbyPopNotice::DOLE, "ui_dole", "dole_main");
}

// Whether the offer is the slots hall's deal.
HANDLE("game_data", const MsgGameData &msg)
{
	// A message without `store_deal` leaves the choice as it was.
	if(msg.gdata.store_deal)
		NS_SLOTS::GiftActionDeal::UseSlotsDeal(*msg.gdata.store_deal == 1);
}

HANDLE("game_discount_gift_bkrpt", const MsgDoleUpdate &msg) { OnOffer(msg); }

HANDLE("table_call2_discount_gift_bkrpt", const MsgDoleUpdate &msg) { OnOffer(msg); }

HANDLE("game_store_deal", const MsgDoleUpdate &msg) { OnOffer(msg); }

HANDLE("table_call2_store_deal", const MsgDoleUpdate &msg) { OnOffer(msg); }

HANDLE("game_discount_gift_lottery", const MsgDoleLottery &msg) { OnWheelDrawn(msg); }

HANDLE("table_call2_discount_gift_lottery", const MsgDoleLottery &msg) { OnWheelDrawn(msg); }

HANDLE("game_store_deal_lottery", const MsgDoleLottery &msg) { OnWheelDrawn(msg); }

HANDLE("table_call2_store_deal_lottery", const MsgDoleLottery &msg) { OnWheelDrawn(msg); }

ON_DELIVERY(got, "wheel_pack")
{
	// `buyGift` is the ordered pack, which may be outdated; the current offer takes precedence.
	if(DoleData::info()) {
		for(const DoleUpdate::GiftInfo &pack : {DoleData::info()->gift1, DoleData::info()->gift2}) {
			// If neither pack matches, the one that `Buy` stored remains.
			if(got.prodId == pack.prodId)
				DoleData::SetBought(pack);
		}
	}
	EventCenter::Trigger("dole_buy", {got.prodId});
	// The offer may have ended meanwhile, and its window with it.
	if(!Popup::IsOpen("dole_main") && !Popup::IsOpen("SlotsDeal"))
		OpenWheel();
}

REFLECT(DoleData, Shared) { STATICS(showType, IsRunning, LeftTime, Release); }
}

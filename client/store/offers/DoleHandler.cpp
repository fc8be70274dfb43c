// What the server tells of the Great Wheel's offer, and which window it opens.
#include "DoleData.h"
#include "GiftAction.h"
#include "client/core/EventCenter.h"
#include "client/core/Listen.h"
#include "client/messages/GameDataMessage.h"
#include "client/messages/paid/Delivery.h"
#include "client/net/NetCenter.h"
#include "client/player/Where.h"
#include "client/ui/notices/LobbyPopNotice.h"
#include "client/ui/notices/PopUpQueue.h"
#include "client/ui/windows/Popup.h"

using namespace std;

namespace Rivu {
namespace {
	void OpenWheel()
	{
		PopUpQueue::Add(PopUpQueue::REWARD, [] {
			// Checked when the queue runs this entry, not when it is added, since the window may
			// have been opened in between.
			if(!Popup::IsOpen("dole_win"))
				Popup::Show("ui_dole", "dole_win");
		});
	}

	// A due spin comes before all else, whatever showType says. Otherwise a showType below 1 opens
	// nothing, and above that the place decides: the lobby opens the offer, a table raises an
	// event, and anywhere else the offer is kept for the next arrival in the lobby.
	void ShowOffer(const DoleUpdate &offer)
	{
		if(offer.needLottery) {
			DoleData::SetBought(offer.gift1);
			OpenWheel();
		}
		else if(offer.showType < 1)
			return;
		else if(Where::IsInLobby())
			NS_SLOTS::GiftActionDeal::Open();
		else if(Where::IsAtTable())
			EventCenter::Trigger("ZHENZHU_SHOW_ROLEMAIN");
		else
			DoleData::Postpone(offer.showType);
	}

	void OnOffer(const MsgDoleUpdate &msg)
	{
		// The data is stored first, because DoleMain and the dock, which listen to "dole_update",
		// read it from DoleData and not from the message.
		DoleData::Apply(msg);
		ShowOffer(msg);
		EventCenter::Trigger("dole_update");
	}

	void OnWheelDrawn(const MsgDoleLottery &msg)
	{
		// Has to come before the event, because DoleWin::OnWin reads the win and its rewards from
		// DoleData.
		DoleData::BookWin(msg);
		EventCenter::Trigger("dole_win");
	}
}

LISTEN("evt_lobby_arrival")
{
	if(!DoleData::TakePostponed())
		return;
	if(NS_SLOTS::GiftActionDeal::IsOfSlots())
		LobbyPopNotice::Show(LobbyPopNotice::DOLE, "slots_hall_store", "SlotsDeal");
	else
		LobbyPopNotice::Show(LobbyPopNotice::DOLE, "ui_dole", "dole_main");
}

// Whether the offer is the slots hall's deal.
HANDLE("game_data", const MsgGameData &msg)
{
	// Without this field the earlier choice stays.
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
	// Any id but that of the first pack counts as the second pack. This must precede "dole_buy",
	// since DoleMain::OnBought does nothing without a bought pack.
	if(const auto &offer = DoleData::info())
		DoleData::SetBought(got.prodId == offer->gift1.prodId ? offer->gift1 : offer->gift2);
	EventCenter::Trigger("dole_buy", {got.prodId});
	// The offer may have ended meanwhile, and its window with it.
	if(!Popup::IsOpen("dole_main") && !Popup::IsOpen("SlotsDeal"))
		OpenWheel();
}
}

/*
 * Sends the requests for the offer and for its spin. GiftActionDeal::IsOfSlots chooses between the
 * slots deal and the fish game's offer, while DoleUpdate by itself asks for the latter.
 */
#include "DoleSender.h"

#include "GiftAction.h"
#include "client/core/Global.h"
#include "client/player/Me.h"
#include "client/slots/messages/SlotsMsgFactory.h"

namespace Rivu::NetSender {
REQUEST(DoleUpdate)
{
	// Servers expect this number in a request for the current offer.
	constexpr int SHOW_TYPE = 6;
	SendGameMsg(BestEffort("discount_gift_bkrpt"), {{"show_type", SHOW_TYPE}});
}

void RequestWheelOffer()
{
	if(NS_SLOTS::GiftActionDeal::IsOfSlots())
		NS_SLOTS::SlotsMsgFactory::RequestDealInfo();
	else
		DoleUpdate();
}

REQUEST(DoleLottery)
{
	// The answers to both branches end in the same OnWheelDrawn, so DoleWin need not know which
	// game was asked.
	if(NS_SLOTS::GiftActionDeal::IsOfSlots()) {
		Send("game", OnceOnly("store_deal_lottery"), {{"gameId", FISH_GAME}, {"userId", Me::userId()}, {"clientId", Global::clientId()}},
			{});
	}
	else
		SendGameMsg(OnceOnly("discount_gift_lottery"));
}
}

// The requests for the player's data: step by step after the login, and again whatever the server says has changed.
#include "client/core/Listen.h"
#include "client/messages/LobbyMessages.h"
#include "client/messages/PlayerMessages.h"
#include "client/net/CommonSender.h"
#include "client/net/NetCenter.h"
#include "client/platform/BI.h"

using namespace std;

namespace Rivu {
HANDLE("user_info", const MsgUserInfo &) { NetSender::GetMenuList(); }

// The answer to the last request completes the login.
HANDLE("room_list", const MsgRoomList &)
{
	BI::Report(RECV_ROOM_LIST);
	for(const char *type : {"vip_desc", "display_gun_crg", "display_wing", "big_nian"})
		NetSender::GetGameConfig(type);
	NetSender::SlotsInboxPrivateChatGetInfo();
	NetSender::RequestSlotMachinesInfo();
}

HANDLE("update_notify", const MsgUpdateNotify &msg)
{
	for(const Text &change : msg.changes) {
		if(change == "udata")
			NetSender::RequestUserInfo();
		else if(change == "gdata")
			NetSender::RequestGameData();
		else if(change == "item")
			NetSender::BagInfo();
		else if(change == "message")
			NetSender::RequestMailInfo();
	}
}

LISTEN("evt_answer_missed")
{
	NetSender::RequestUserInfo();
	NetSender::RequestGameData();
}
}

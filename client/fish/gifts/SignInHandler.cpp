// The server's answers about the sign-in calendars, and what "Collect all" claims.
#include "GiftSender.h"
#include "Sign.h"
#include "client/core/Listen.h"
#include "client/messages/GameDataMessage.h"
#include "client/messages/paid/PaidRewards.h"
#include "client/net/NetCenter.h"
#include "client/rewards/GameReward.h"
#include "client/rewards/Gifts.h"
#include "client/ui/windows/Popup.h"

namespace Rivu {
GIFT("checkin") { NetSender::Sign(); }

HANDLE("game_data", const MsgGameData &msg) { Sign::Apply(msg); }

// Opens the calendar with the answer.
HANDLE("month_checkin_fish_update_new", const MsgSiginUpdate &msg)
{
	Sign::SetSignData(msg);
	if(Popup::IsOpen("sign_in"))
		EventCenter::Trigger("evt_refresh_signin");
	else
		Popup::Show("ui_lobby", "sign_in");
}

HANDLE("month_checkin_fish_checkin_new", const MsgSigninCheckin &msg)
{
	if(msg.code)
		return;
	Sign::SetChectInData();
	GameReward::ShowReward(BookRewards(msg.items), msg.artifactAddition);
	EventCenter::Trigger("evt_refresh_signin");
}

// Once the festival reward is claimed, the lobby no longer greets the player with it.
HANDLE("game_new_year_checkin_info", const Json &msg)
{
	bool isDue = false;
	ReadMember(msg.At("result"), "isDue", isDue);
	Sign::SetFestivalDue(isDue);
}

LISTEN("NEXT_DAY_TRIGGER") { NetSender::SendFestivalCheckIn(); }
}

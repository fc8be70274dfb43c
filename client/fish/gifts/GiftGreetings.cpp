// The daily gifts that greet the player. Only one of them opens per visit to the lobby, the next one on return from a game.
#include "Sign.h"
#include "ThreeDayGiftModel.h"
#include "client/core/Listen.h"
#include "client/net/CommonSender.h"
#include "client/player/Me.h"
#include "client/ui/notices/LobbyPopNotice.h"
#include "client/ui/windows/Popup.h"

namespace Rivu {
namespace {
	void OpenThreeDayGift() { Popup::Show("ui_lobby", "3day_gift"); }
	void OpenFestival() { Popup::Show("ui_festival_checkin", "festival_main"); }
	// The answer opens the calendar.
	void AskForCalendar() { LobbyPopNotice::AddRequest(LobbyPopNotice::SIGN, &NetSender::SignInInfo); }
}

// A new player gets the first gift at the first table.
LISTEN("table_info")
{
	if(!Me::exp() && ThreeDayGiftModel::IsDue()) {
		PopUpQueue::Add(PopUpQueue::GREETING, [] {
			if(ThreeDayGiftModel::IsDue())
				OpenThreeDayGift();
		});
	}
}

LISTEN("evt_lobby_arrival")
{
	if(!LobbyPopNotice::HasPlayed())
		return;

	if(ThreeDayGiftModel::IsDue() && !LobbyPopNotice::WasShown(LobbyPopNotice::THREE_DAY_GIFT))
		LobbyPopNotice::AddOnce(LobbyPopNotice::THREE_DAY_GIFT, &OpenThreeDayGift, &ThreeDayGiftModel::IsDue);
	else if(Sign::festivalCheckIn() && !LobbyPopNotice::WasShown(LobbyPopNotice::FESTIVAL))
		LobbyPopNotice::AddOnce(LobbyPopNotice::FESTIVAL, &OpenFestival, [] { return Sign::festivalCheckIn(); });
	else if(Sign::canSign())
		LobbyPopNotice::AddOnce(LobbyPopNotice::SIGN, &AskForCalendar, &Sign::canSign);
}
}

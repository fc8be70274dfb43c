#include "Sign.h"

#include "GiftSender.h"
#include "ThreeDayGiftModel.h"
#include "client/core/EventCenter.h"
#include "client/core/Listen.h"
#include "client/core/ServerClock.h"
#include "client/messages/GameDataMessage.h"
#include "client/messages/paid/PaidRewards.h"
#include "client/models/Bag.h"
#include "client/net/CommonSender.h"
#include "client/net/NetCenter.h"
#include "client/player/Me.h"
#include "client/rewards/GameReward.h"
#include "client/rewards/Gifts.h"
#include "client/tables/Items.h"
#include "client/ui/notices/LobbyPopNotice.h"
#include "client/ui/windows/Popup.h"
#include "engine/reflect/Reflect.h"

using namespace std;

namespace Rivu {
void Sign::SetSignData(const SignInUpdate &msg)
{
	// The calendar window has this many cells.
	constexpr size_t MAX_DAYS = 30;

	days = msg.days;
	canSign = !msg.isCheckined;
	data.assign(min(msg.items.size(), MAX_DAYS), {});

	for(size_t i = 0; i < data.size(); ++i) {
		SignInItemDate &day = data[i];
		day.itemId = Config::GetItemId(msg.items[i].kindId);
		day.count = i < msg.count.size() ? msg.count[i] : 0;
		day.special = i < msg.especial.size() && msg.especial[i];
		if(Json vipLevel = msg.doubles.IsObject() ? msg.doubles.At(to_string(i + 1)) : Json())
			ReadValue(vipLevel, day.double_value);
	}
}

void Sign::SetChectInData(const SigninCheckin &msg)
{
	++days;
	canSign = false;
	lastSignInDay = ServerClock::Today();
	GameReward::ShowReward(BookRewards(msg.items), msg.artifactAddition);
	EventCenter::Trigger("evt_refresh_signin");
}

// The hall tells about the calendar, the fish game about the festival.
void Sign::Apply(const GameData &msg)
{
	if(msg.gameId == HALL_GAME) {
		canSign = !msg.gdata.checkIn;
		showStartVideo = msg.gdata.show_ad_video;
	}
	else if(msg.gameId == FISH_GAME)
		festivalCheckIn = msg.gdata.isNewYearCheckInOpen;
}

void Sign::BeginDay() { canSign = lastSignInDay != ServerClock::Today(); }

GIFT("checkin") { NetSender::Sign(); }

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
	if(!msg.code)
		Sign::SetChectInData(msg);
}

HANDLE("game_data", const MsgGameData &msg) { Sign::Apply(msg); }

// Once the festival reward is taken, the lobby no longer greets the player with it.
HANDLE("game_new_year_checkin_info", const Json &msg)
{
	bool isDue = false;
	ReadMember(msg.At("result"), "isDue", isDue);
	Sign::SetFestival(isDue);
}

// Greets the player once per login while a daily reward is due. Only one gift opens per visit to the lobby, the next one on return from a
// game.
LISTEN("evt_lobby_arrival", Args)
{
	if(!LobbyPopNotice::HasPlayed() || (ThreeDayGiftModel::IsDue() && !LobbyPopNotice::WasShown(LobbyPopNotice::THREE_DAY_GIFT)))
		return;

	if(Sign::festivalCheckIn && !LobbyPopNotice::WasShown(LobbyPopNotice::FESTIVAL)) {
		LobbyPopNotice::AddOnce(
			LobbyPopNotice::FESTIVAL, [] { Popup::Show("ui_festival_checkin", "festival_main"); },
			[] { return bool(Sign::festivalCheckIn); });
	}
	else if(Sign::canSign) {
		LobbyPopNotice::AddOnce(
			LobbyPopNotice::SIGN, [] { LobbyPopNotice::AddRequest(LobbyPopNotice::SIGN, &NetSender::SignInInfo); },
			[] { return bool(Sign::canSign); });
	}
}

// The event comes some seconds late; the player may have signed in before it.
LISTEN("NEXT_DAY_TRIGGER", Args)
{
	Sign::BeginDay();
	NetSender::SendFestivalCheckIn();
}

REFLECT(Sign, Shared) { STATICS(days, canSign, showStartVideo, festivalCheckIn); }
}

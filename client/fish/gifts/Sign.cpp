#include "Sign.h"

#include "GiftSender.h"
#include "client/core/GameId.h"
#include "client/core/Listen.h"
#include "client/core/ServerClock.h"
#include "client/messages/GameDataMessage.h"
#include "client/net/NetCenter.h"
#include "client/tables/Items.h"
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

void Sign::SetChectInData()
{
	++days;
	canSign = false;
	lastSignInDay = ServerClock::Today();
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

HANDLE("game_data", const MsgGameData &msg) { Sign::Apply(msg); }

// Once the festival reward is taken, the lobby no longer greets the player with it.
HANDLE("game_new_year_checkin_info", const Json &msg)
{
	bool isDue = false;
	ReadMember(msg.At("result"), "isDue", isDue);
	Sign::SetFestivalDue(isDue);
}

// The event comes some seconds late; the player may have signed in before it.
LISTEN("NEXT_DAY_TRIGGER", Args)
{
	Sign::BeginDay();
	NetSender::SendFestivalCheckIn();
}

REFLECT(Sign, Shared) { STATICS(days, canSign, showStartVideo, festivalCheckIn); }
}

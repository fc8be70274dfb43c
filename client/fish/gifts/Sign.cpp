/*
 * Keeps the sign-in calendar up to date from the server's messages. A full calendar replaces days
 * and rewards, while a successful sign-in just raises the count and moves the due day to tomorrow.
 */
#include "Sign.h"

#include "client/core/GameId.h"
#include "client/messages/GameDataMessage.h"
#include "client/tables/Items.h"
#include "engine/reflect/Reflect.h"

using namespace std;

namespace Rivu {
void Sign::SetSignData(const SignInUpdate &msg)
{
	// The calendar window has this many cells.
	constexpr size_t MAX_DAYS = 30;

	days = msg.days;
	SetSignedToday(msg.isCheckined);
	// The items set the number of days. Where count or especial is shorter, the remaining days get
	// 0 and false.
	data.assign(min(msg.items.size(), MAX_DAYS), {});

	for(size_t i = 0; i < data.size(); ++i) {
		SignInItemDate &day = data[i];
		day.itemId = Config::GetItemId(msg.items[i].kindId);
		day.count = i < msg.count.size() ? msg.count[i] : 0;
		day.special = i < msg.especial.size() && msg.especial[i];
		// The keys count from 1, so cell 2 looks up "3". Without an entry, double_value stays 0.
		if(Json vipLevel = msg.doubles.IsObject() ? msg.doubles.At(to_string(i + 1)) : Json())
			ReadValue(vipLevel, day.double_value);
	}
}

void Sign::SetChectInData()
{
	++days;
	SetSignedToday(true);
}

// The hall tells about the calendar, the fish game about the festival.
void Sign::Apply(const GameData &msg)
{
	if(msg.gameId == HALL_GAME) {
		SetSignedToday(msg.gdata.checkIn);
		showStartVideo = msg.gdata.show_ad_video;
	}
	else if(msg.gameId == FISH_GAME)
		festivalCheckIn = msg.gdata.isNewYearCheckInOpen;
}

REFLECT(Sign, Shared)
{
	STATICS(days, showStartVideo, festivalCheckIn);
	AddStaticProperty("canSign", &Sign::canSign);
}
}

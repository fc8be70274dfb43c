/*
 * Turns the holiday number in "game_data" into a Holiday, from which scripts get a text suffix or
 * the number again.
 */
#include "HolidaySkinModel.h"

#include "client/messages/GameDataMessage.h"
#include "client/net/NetCenter.h"
#include "engine/reflect/Reflect.h"

using namespace std;

namespace Rivu {
namespace {
	// The server's number for a holiday is a text.
	Text NumberOf(Holiday holiday) { return to_string(int(holiday)); }

	Holiday HolidayOf(const Text &number)
	{
		// Compares whole texts, so a number with a leading zero matches nothing. A new holiday
		// must be added here, or it reads as NONE.
		for(Holiday holiday : {Holiday::ALL_SAINTS_DAY, Holiday::CHRISTMAS}) {
			if(number == NumberOf(holiday))
				return holiday;
		}
		return Holiday::NONE;
	}
}

Text HolidaySkinModel::CompetitionType()
{
	switch(holiday) {
		case Holiday::ALL_SAINTS_DAY: return "_All_Saints_Day";
		case Holiday::CHRISTMAS: return "_christmas";
		default: return "";
	}
}

void HolidaySkinModel::Apply(const GameData &msg)
{
	// Without a number the holiday stays; an unknown number ends it.
	if(const optional<Text> &number = msg.gdata.fruit_match_show)
		holiday = HolidayOf(*number);
}

HANDLE("game_data", const MsgGameData &msg) { HolidaySkinModel::Apply(msg); }

REFLECT(HolidaySkinModel, Shared)
{
	STATICS(CompetitionType);
	AddStaticProperty("CompetitionValue", [] { return NumberOf(HolidaySkinModel::holiday()); });
}
}

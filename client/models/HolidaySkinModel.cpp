#include "HolidaySkinModel.h"

#include "client/messages/GameDataMessage.h"
#include "client/net/NetCenter.h"
#include "engine/reflect/Reflect.h"

namespace Rivu {
HolidaySkinModel::Holiday HolidaySkinModel::CurrentHoliday()
{
	if(CompetitionValue == "1")
		return ALL_SAINTS_DAY;
	return CompetitionValue == "2" ? CHRISTMAS : NO_HOLIDAY;
}

Text HolidaySkinModel::CompetitionType()
{
	switch(CurrentHoliday()) {
		case ALL_SAINTS_DAY: return "_All_Saints_Day";
		case CHRISTMAS: return "_christmas";
		default: return "";
	}
}

void HolidaySkinModel::Apply(const GameData &msg)
{
	if(msg.gdata.fruit_match_show)
		CompetitionValue = *msg.gdata.fruit_match_show;
}

HANDLE("game_data", const MsgGameData &msg) { HolidaySkinModel::Apply(msg); }

REFLECT(HolidaySkinModel, Shared) { STATICS(CompetitionValue, CompetitionType); }
}

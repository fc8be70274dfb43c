#include "HolidaySkinModel.h"

#include "GameDataMessage.h"
#include "NetCenter.h"
#include "Reflect.h"

namespace Rivu {
Text HolidaySkinModel::CompetitionType()
{
	if(CompetitionValue == "1")
		return "_All_Saints_Day";
	return CompetitionValue == "2" ? "_christmas" : "";
}

HANDLE("game_data", const MsgGameData &msg)
{
	if(msg.gdata.fruit_match_show)
		HolidaySkinModel::CompetitionValue = *msg.gdata.fruit_match_show;
}

REFLECT(HolidaySkinModel, Shared) { STATICS(CompetitionValue, CompetitionType); }
}

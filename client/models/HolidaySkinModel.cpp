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

void HolidaySkinModel::ReadFrom(const GameData &msg)
{
	if(msg.gdata.fruit_match_show)
		CompetitionValue = *msg.gdata.fruit_match_show;
}

HANDLE("game_data", const MsgGameData &msg) { HolidaySkinModel::ReadFrom(msg); }

REFLECT(HolidaySkinModel, Shared) { STATICS(CompetitionValue, CompetitionType); }
}

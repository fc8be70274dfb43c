#include "HolidaySkinModel.h"

#include "client/messages/GameDataMessage.h"
#include "client/net/NetCenter.h"
#include "engine/reflect/Reflect.h"

using namespace std;

namespace Rivu {
Text HolidaySkinModel::CompetitionType()
{
	switch(holiday) {
		case ALL_SAINTS_DAY: return "_All_Saints_Day";
		case CHRISTMAS: return "_christmas";
		default: return "";
	}
}

void HolidaySkinModel::Apply(const GameData &msg)
{
	if(const optional<Text> &number = msg.gdata.fruit_match_show)
		holiday = *number == "1" ? ALL_SAINTS_DAY : *number == "2" ? CHRISTMAS : NO_HOLIDAY;
}

HANDLE("game_data", const MsgGameData &msg) { HolidaySkinModel::Apply(msg); }

REFLECT(HolidaySkinModel, Shared)
{
	STATICS(CompetitionType);
	// For scripts, the server's number is a text.
	AddStaticProperty("CompetitionValue", [] { return to_string(int(HolidaySkinModel::holiday)); });
}
}

#include "HolidaySkinModel.h"

#include "client/messages/GameDataMessage.h"
#include "client/net/NetCenter.h"
#include "engine/reflect/Reflect.h"

using namespace std;

namespace Rivu {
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
	if(const optional<Text> &number = msg.gdata.fruit_match_show)
		holiday = *number == "1" ? Holiday::ALL_SAINTS_DAY : *number == "2" ? Holiday::CHRISTMAS : Holiday::NONE;
}

HANDLE("game_data", const MsgGameData &msg) { HolidaySkinModel::Apply(msg); }

REFLECT(HolidaySkinModel, Shared)
{
	STATICS(CompetitionType);
	// For scripts, the server's number is a text.
	AddStaticProperty("CompetitionValue", [] { return to_string(int(Holiday(HolidaySkinModel::holiday))); });
}
}

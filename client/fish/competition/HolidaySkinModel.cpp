/*
 * Turns the server's fruit_match_show into a name suffix, which a dress compares with its
 * children's names once, when it starts.
 */
#include "HolidaySkinModel.h"

#include "GameDataMessage.h"
#include "NetCenter.h"

namespace Rivu {
Text HolidaySkinModel::CompetitionType() { return CompetitionValue == "1" ? "_All_Saints_Day" : CompetitionValue == "2" ? "_christmas" : ""; }

void HolidayDress::OnStart()
{
	// With "2" the child named "christmas" is shown; without a holiday the leading underscore
	// keeps any name from matching.
	for(int i = 0; i < node->ChildCount(); ++i)
		node->Child(i)->SetActive("_" + node->Child(i)->name == HolidaySkinModel::CompetitionType());
}

HANDLE("game_data", const MsgGameData &msg)
{
	if(msg.gdata.fruit_match_show)
		HolidaySkinModel::CompetitionValue = *msg.gdata.fruit_match_show;
}

REFLECT(HolidaySkinModel, Shared) { STATICS(CompetitionValue, CompetitionType); }
REFLECT(HolidayDress, Component) {}
}

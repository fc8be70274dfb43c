/*
 * Stores what the server says about the lobby and raises events for the parts that must be
 * redrawn.
 */
#include "Hall.h"

#include "client/core/EventCenter.h"
#include "client/messages/GameDataMessage.h"
#include "client/messages/PlayerMessages.h"
#include "client/net/HandleJson.h"
#include "client/net/NetCenter.h"
#include "client/player/Me.h"
#include "engine/reflect/Reflect.h"

namespace Rivu {
void Hall::SetActivity(const NewActivityUpdate &msg)
{
	activities = msg.openNewAct;
	EventCenter::Trigger("show_right_node");
}

void Hall::Apply(const GameData &msg)
{
	// A message without this value leaves the window as it is. The value counts from any game's
	// message, while `show_troy` below counts only from the hall's.
	if(msg.gdata.isShowCaiquan) {
		// The old value is kept for comparison: a repeated 1 raises nothing, a change from 0 to 1
		// does.
		const bool wasShown = isShowCaiquan;
		isShowCaiquan = *msg.gdata.isShowCaiquan == 1;
		if(isShowCaiquan && !wasShown)
			EventCenter::Trigger("evt_caiquan_show");
	}

	if(msg.gameId == HALL_GAME)
		show_troy = msg.gdata.show_troy;
}

HANDLE("new_activity_update", const MsgNewActivityUpdate &msg)
{
	// This raises "show_right_node" first; scripts that call SetActivity get only that event.
	Hall::SetActivity(msg);
	EventCenter::Trigger("evt_new_activity_update");
}

HANDLE("game_peal_present_res_info", const Json &msg) { Hall::SetPearlLook(msg.At("result").At("peal_res_name").ToText()); }

HANDLE("user_hallNotice", const MsgLobbyNotice &msg) { Hall::SetNotice(msg.notice); }

HANDLE("game_data", const MsgGameData &msg) { Hall::Apply(msg); }

REFLECT(Hall, Shared)
{
	STATICS(pearl_res, show_troy, isShowCaiquan, notice_url, activities, IsOpen);
	AddStatic("SetActivity", &HandleJson<MsgNewActivityUpdate, &Hall::SetActivity>);
}
}

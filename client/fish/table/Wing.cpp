/*
 * Tracks which wings the player owns, until when, and which are worn. Messages from the server
 * replace the expiry times as a whole, and GetLeftTime derives from them whether a wing's effect
 * holds. Wearing is separate: "chg" only requests new wings, and Equip follows when
 * "game_dressWing" answers. Wing ids are converted between the server's and the client's form at
 * these borders. The fury level registered at the start runs from 1 to 3.
 */
#include "Wing.h"

#include "Game.h"
#include "TableEvents.h"
#include "TableMessages.h"
#include "client/View.h"
#include "client/core/AtStart.h"
#include "client/core/ItemId.h"
#include "client/messages/GameDataMessage.h"
#include "client/messages/PlayerMessages.h"
#include "client/messages/ProfileMessages.h"
#include "client/models/GameConfig.h"
#include "client/net/CommonSender.h"
#include "client/net/NetCenter.h"
#include "client/player/Me.h"
#include "engine/core/Clock.h"

using namespace std;

namespace Rivu {
void Wing::Apply(const GameData &msg)
{
	if(msg.gameId == FISH_GAME)
		Equip(ItemId::FromServer(msg.gdata.dressWing));
}

int64_t Wing::GetLeftTime(int wingId)
{
	auto owned = wingsInfo.find(wingId);
	const bool isListed = GameConfig::wingConfig() && GameConfig::wingConfig().Has(wingId);
	// Negative once the wings have expired: an expiry of 1000 read at 1060 gives -60. InEffect
	// therefore asks for more than 0.
	return isListed && owned != wingsInfo.end() ? owned->second - Clock::UnixSeconds() : 0;
}

vector<WingInfo> Wing::ListedWings()
{
	vector<WingInfo> wings;
	if(GameConfig::wingConfig()) {
		// Unowned wings are listed too, with an expiry of 0. The list is empty while there is no
		// wing config.
		for(int id : GameConfig::wingConfig())
			wings.push_back({.wingId = id, .expireTime = wingsInfo.contains(id) ? wingsInfo.at(id) : 0});
	}
	return wings;
}

float Wing::GetWingScale(int wingId)
{
	static const map<int, float> SCALES{
		{ItemId::WING_ROYAL, 1.4f},
		{ItemId::WING_DRAGON, 1.4f},
		{ItemId::WING_ANGEL, 1.1f},
		{ItemId::WING_PHOENIX, 1.2f},
		// The table has no such wings yet.
		{3911, 1.2f},
		{3912, 1.4f},
		{3913, 1.2f},
		{3914, 1.2f},
	};

	const auto scale = SCALES.find(wingId);
	// Wings that are not in the table keep their plain size.
	return scale == SCALES.end() ? 1 : scale->second;
}

// A high VIP level and the wings of fire add a level each.
AT_START
{
	constexpr int MIN_VIP_LEVEL = 5;
	Me::FindFuryLevelWith([] { return 1 + (Me::vip().level >= MIN_VIP_LEVEL) + Wing::furyUp(); });
}

HANDLE("user_info", const MsgUserInfo &msg) { Wing::InitWingsInfo(msg.udata.wingsInfo); }

HANDLE("game_update_wing_info", const MsgUserWingInfo &msg)
{
	// With an error code the known expiry times stay as they are.
	if(!msg.code)
		Wing::InitWingsInfo(msg.wingsInfo);
}

// Equips new wings at once if the player wears none, or if the new ones are permanent.
HANDLE("chg", const MsgChg &msg)
{
	if(msg.userId != Me::userId())
		return;
	for(const auto &[id, count] : msg.itm) {
		// The count is checked because a change may also take items away. Anything but newly
		// gained wings becomes null and is skipped below.
		Obj<Config::ConfigWing> wing = ItemId::IsWing(id) && count > 0 ? Config::configWingsDic.Get(id) : nullptr;
		if(wing && (!Wing::dressedWingId() || wing->permanent == 1))
			NetSender::SendDressWingMsg(ItemId::ToServer(id));
	}
}

HANDLE("game_data", const MsgGameData &msg) { Wing::Apply(msg); }

HANDLE("game_dressWing", const MsgWingDress &msg)
{
	// A refusal takes the wings off.
	const int wingId = msg.code ? 0 : ItemId::FromServer(msg.wingId);
	// Only the player's own wings are stored here, and before the event, so that its listeners
	// already find the new state. The event itself goes out for every player.
	if(msg.userId == Me::userId())
		Wing::Equip(wingId);
	Raise(WingsChanged{.userId = msg.userId, .wingId = wingId});
}

REFLECT(Wing, Shared)
{
	STATICS(maxWingId, dressedWingId, GetLeftTime, InEffect, GetWingScale);
	STATIC_VALUES(prolong, speedUp, furyUp, autoLock);
}
}

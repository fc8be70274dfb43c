// The server's messages in the lobby. A `code` other than 0 is a refusal.
#pragma once

#include "client/messages/paid/PaidMessage.h"
#include "client/net/MsgBase.h"

namespace Rivu {
struct RoomListMessage {
	struct Room {
		int64_t min_chip = 0;
		// The weakest cannon that the room admits, such as 2110.
		int gLv = 0;
		// The room's id.
		int rid = 0;
		// The players in the room who are online.
		int ol = 0;
		Text sceneName;
		void Read(const Json &in) { READ(in, min_chip, gLv, rid, ol, sceneName); }
	};

	int gameId = 0;
	std::vector<Room> rooms;

	void Read(const Json &in)
	{
		READ(in, gameId);
		READ_REQUIRED(in, rooms);
	}
};
using MsgRoomList = Result<RoomListMessage>;

struct MenuList {
	std::vector<Text> menus;
	void Read(const Json &in) { READ_REQUIRED(in, menus); }
};
using MsgMenuList = Result<MenuList>;

struct NewActivityUpdate {
	SharedList<Text> openNewAct;
	void Read(const Json &in) { READ_REQUIRED(in, openNewAct); }
};
using MsgNewActivityUpdate = Result<NewActivityUpdate>;

// A block of settings that the client has asked for.
struct GameConfigMessage {
	int code = 0;
	Text config_type;
	Json config;
	void Read(const Json &in) { READ(in, code, config_type, config); }
};
using MsgGameConfig = Result<GameConfigMessage>;

// At the login the server has topped up the coins of a player who had few left.
struct VipAddChipTo {
	// The balance from now on.
	int64_t toNum = 0;
	// The part of the balance that comes from a relic.
	int artifactToNum = 0;
	int vipToNum = 0;
	void Read(const Json &in) { READ(in, toNum, artifactToNum, vipToNum); }
};
using MsgVipAddChipTo = Result<VipAddChipTo>;

struct MonthCardReward : PaidMessage {
	void Read(const Json &in) { ReadPaid(in, "reward"); }
};

struct CodeGift : PaidMessage {
	void Read(const Json &in) { ReadPaid(in, "rwitems"); }
};

using MsgMonthMemReward = Result<MonthCardReward>;
using MsgCodeGift = Result<CodeGift>;
}

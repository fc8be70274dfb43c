// The server's messages in the lobby. A `code` other than 0 is a refusal.
#pragma once

#include "MsgGiftItem.h"
#include "client/net/MsgBase.h"

namespace Rivu {
struct RoomListMessage {
	struct Room {
		int64_t min_chip = 0;
		// The weakest cannon that the room admits, such as 2110.
		int32_t gLv = 0;
		// The room's id.
		int32_t rid = 0;
		// The players in the room who are online.
		int32_t ol = 0;
		Text sceneName;
		void Read(const Json &in) { READ(in, min_chip, gLv, rid, ol, sceneName); }
	};

	int32_t gameId = 0;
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
	List<Text> openNewAct;
	void Read(const Json &in) { READ_REQUIRED(in, openNewAct); }
};
using MsgNewActivityUpdate = Result<NewActivityUpdate>;

// A block of settings that the client has asked for.
struct GameConfigMessage {
	int32_t code = 0;
	Text config_type;
	Json config;
	void Read(const Json &in) { READ(in, code, config_type, config); }
};
using MsgGameConfig = Result<GameConfigMessage>;

// At the login the server has topped up the coins of a player who had few left.
struct VipAddChipTo {
	// The balance from now on.
	int64_t toNum = 0;
	// The part of it that comes from a relic.
	int32_t artifactToNum = 0;
	int32_t vipToNum = 0;
	void Read(const Json &in) { READ(in, toNum, artifactToNum, vipToNum); }
};
using MsgVipAddChipTo = Result<VipAddChipTo>;

// Daily rewards for members, gift codes, the content of mails, and sign-in rewards. A refusal has none.
struct PaidMessage {
	int32_t code = 0;
	Rewards items;
	std::optional<MsgArtifactAddition> artifactAddition;

protected:
	void ReadPaid(const Json &in, const char *member);
};

struct MonthMemberReward : PaidMessage {
	void Read(const Json &in) { ReadPaid(in, "reward"); }
};

struct CodeGift : PaidMessage {
	void Read(const Json &in) { ReadPaid(in, "rwitems"); }
};

struct MailReceive : PaidMessage {
	// A message for the player when the server pays without a request; else empty.
	Text text;

	void Read(const Json &in)
	{
		ReadPaid(in, "rewards");
		READ(in, text);
	}
};

struct SigninCheckin : PaidMessage {
	void Read(const Json &in) { ReadPaid(in, "rwd"); }
};

using MsgMonthMemReward = Result<MonthMemberReward>;
using MsgCodeGift = Result<CodeGift>;
using MsgMailReceive = Result<MailReceive>;
using MsgSigninCheckin = Result<SigninCheckin>;

// The month's calendar, with one value for each day.
struct SignInUpdate {
	struct Item {
		Text kindId;
		void Read(const Json &in) { READ(in, kindId); }
	};

	// Whether today is signed.
	bool isCheckined = false;
	// The number of signed days.
	int32_t days = 0;
	// For each day: 1 for a special one.
	std::vector<int32_t> especial;
	// For each day: how many of its item the player gets.
	std::vector<int32_t> count;
	std::vector<Item> items;
	// The VIP level from which on a day pays double: {"3": 1}.
	Json doubles;

	void Read(const Json &in)
	{
		READ(in, isCheckined, days);
		READ_REQUIRED(in, especial, count, items, doubles);
	}
};
using MsgSiginUpdate = Result<SignInUpdate>;

struct MailAssets {
	Text itemId;
	int64_t count = 0;
	void Read(const Json &in) { READ(in, itemId, count); }
};

struct MailAttachment {
	Text typeid_, eventid;
	int32_t eventparam = 0;
	int64_t create_time = 0;
	bool is_present = false;
	std::vector<MailAssets> assets;
	void Read(const Json &in);
};

struct Mails {
	struct Msgs {
		Text time, text, from;
		int32_t gameid = 0, id = 0;
		int32_t isRead = -1, isReceived = -1;
		// The player who has written the mail; 0 for a sender who cannot be answered.
		int64_t from_uid = 0;
		std::optional<MailAttachment> attachment;
		void Read(const Json &in);
	};

	Text action;
	// NetSender::SYSTEM_MAIL or PRIVATE_MAIL.
	int32_t typeId = 0;
	// The number of unread mails.
	int32_t recvCnt = 0;
	// The number of all mails.
	int32_t msgCnt = 0;
	// The mail that was read with this request.
	int32_t readid = 0, code = -1;
	std::vector<Msgs> msgs;
	void Read(const Json &in);
};
using MsgMail = Result<Mails>;
}

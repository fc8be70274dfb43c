// Messages about unions, the clubs of players: members, chat, rooms and bank. Only scripts use them; no part of the game does yet. A
// `code` or `reason` other than 0 is a refusal.
#pragma once

#include "client/net/MessageReading.h"
#include "client/net/MsgBase.h"

namespace Rivu {
struct UnionMemberInfo {
	Text name, icon;
	int64_t id = 0, unionRoomId = 0;
	int level = 0, vipLevel = 0, isOnline = 0;
	void Read(const Json &in);
};

// A line of the chat. The server sends it as a text that contains a list.
struct UnionMsg {
	int64_t timeStamp = 0, speakerId = 0;
	Text speakerName, content;
	static std::vector<UnionMsg> Lines(const Json &texts);
};

// The server sends the basic data as one text, "12#Name#Chairman#7#23#1": the union's id, the names of the union and its chairman,
// the chairman's id, the number of members and the picture.
struct UnionBase {
	int unionId = 0, iconNum = 0;
	int64_t chairManId = 0;
	Text unionName, chairManName, signature;

protected:
	// Returns the number of members. Throws when the text is too short.
	Text ReadBase(const Text &base);
};

struct UnionInfoSearch : UnionBase {
	// "23/50"
	Text memNum;
	void Read(const Json &in);
};

struct UnionInfo : UnionInfoSearch {
	UnionInfo() = default;
	explicit UnionInfo(const UnionInfoSearch &found) : UnionInfoSearch(found) {}
	bool isApplied = false;
	void Read(const Json &in);
};

// The result of a request, or an event. Each message has only some of these members.
struct UnionReply {
	int code = 0;
	int unionId = 0, reason = 0, seatId = 0;
	int64_t acUserId = 0, rfUserId = 0;
	int64_t dismissUserId = 0, desUserId = 0;
	void Read(const Json &in) { READ(in, code, unionId, reason, seatId, acUserId, rfUserId, dismissUserId, desUserId); }
};
using MsgUnionApply = Result<UnionReply>;
using MsgUnionApplyAccept = Result<UnionReply>;
using MsgUnionApplyAccepted = Result<UnionReply>;
using MsgUnionApplyData = Result<UnionReply>;
using MsgUnionApplyRefuse = Result<UnionReply>;
using MsgUnionBankConsume = Result<UnionReply>;
using MsgUnionBankConsumeNoPwd = Result<UnionReply>;
using MsgUnionBankStore = Result<UnionReply>;
using MsgUnionBankStoreNoPwd = Result<UnionReply>;
using MsgUnionClosePwd = Result<UnionReply>;
using MsgUnionCreate = Result<UnionReply>;
using MsgUnionDismiss = Result<UnionReply>;
using MsgUnionEnterRoom = Result<UnionReply>;
using MsgUnionHornSummon = Result<UnionReply>;
using MsgUnionQuit = Result<UnionReply>;
using MsgUnionReSetBankPwd = Result<UnionReply>;
using MsgUnionSetBankPwd = Result<UnionReply>;
using MsgUnionSetSignature = Result<UnionReply>;
using MsgUnionTransfer = Result<UnionReply>;
using MsgUnionVerifyPwd = Result<UnionReply>;

struct MsgUnionDismissed {
	void Read(const Json &) {}
};

struct UnionDetails : UnionBase {
	std::vector<UnionMemberInfo> membersInfo;
	// The oldest one comes first.
	std::vector<UnionMsg> unionMsgs;
	int memNum = 0, chatCount = 0, applyStat = 0;
	Text unionSig;
	bool hasBankPwd = false, ownBank = false;
	void Read(const Json &in);
};
using MsgUnionInfo = Result<UnionDetails>;

struct UnionList {
	int pageNum = 0;
	std::vector<UnionInfo> unionList;

	void Read(const Json &in)
	{
		READ(in, pageNum);
		ReadRequiredMember(in, "unionInfos", unionList);
	}
};
using MsgUnionList = Result<UnionList>;

struct UnionSearch {
	UnionInfoSearch info;
	void Read(const Json &in) { ReadRequiredMember(in, "unionInfo", info); }
};
using MsgUnionSearch = Result<UnionSearch>;

struct UnionApplyList {
	int code = 0, unionId = 0;
	std::vector<UnionMemberInfo> applyList;

	void Read(const Json &in)
	{
		READ(in, code, unionId);
		ReadRequiredMember(in, "applyUsersInfo", applyList);
	}
};
using MsgUnionApplyList = Result<UnionApplyList>;

struct UnionChat {
	int code = 0, chatCountLeft = 0;
	std::vector<UnionMsg> unionMsgs;
	void Read(const Json &in);
};
using MsgUnionChat = Result<UnionChat>;

struct UnionBankInfo {
	int code = 0, leftStoreCount = 0, leftConsumeCount = 0;
	bool hasBankPwd = false;
	Map<int, int64_t> items;
	void Read(const Json &in);
};
using MsgUnionBankInfo = Result<UnionBankInfo>;

struct UnionRoomList {
	int code = 0, unionId = 0;
	Map<Text, SharedList<Text>> rooms;

	void Read(const Json &in)
	{
		READ(in, code, unionId);
		ReadRequiredMember(in, "unionRooms", rooms);
	}
};
using MsgUnionRoomList = Result<UnionRoomList>;
}

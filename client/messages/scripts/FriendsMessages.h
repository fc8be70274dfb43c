// Messages about friends: lists, requests, chat and gifts.
#pragma once

#include "ScriptMessage.h"

namespace Rivu {
struct FriendsOpen : ScriptMessage {
	int newApplicants = 0, newInfo = 0;
	void Read(const Json &in) { READ(in, newApplicants, newInfo); }
};
using MsgFriendsOpen = Result<FriendsOpen>;

struct FriendsReadMsg : ScriptMessage {
	int64_t desUserId = 0;
	void Read(const Json &in) { READ(in, desUserId); }
};
using MsgFriendsReadMsg = Result<FriendsReadMsg>;

// A chat message between two friends.
struct FriendsMsg {
	int64_t src = 0, dest = 0;
	int64_t timestamp = 0, rmTimestamp = 0;
	Text msg;
	int isFace = 0;
	void Read(const Json &in) { READ(in, src, dest, timestamp, isFace, msg, rmTimestamp); }
};

struct FriendsGetAllMsg : FriendsReadMsg {
	using Msgs = FriendsMsg;
	std::vector<Msgs> msgs;

	void Read(const Json &in)
	{
		FriendsReadMsg::Read(in);
		READ_REQUIRED(in, msgs);
	}
};
using MsgFriendsGetAllMsg = Result<FriendsGetAllMsg>;

struct FriendsSendMsg : FriendsReadMsg {
	using Msg = FriendsMsg;
	Msg msg;

	void Read(const Json &in)
	{
		FriendsReadMsg::Read(in);
		READ_REQUIRED(in, msg);
	}
};
using MsgFriendsSendMsg = Result<FriendsSendMsg>;

struct FriendsNotifyNewmsg : ScriptMessage {
	using Msg = FriendsMsg;
	int64_t fromUserId = 0;
	Msg msg;

	void Read(const Json &in)
	{
		READ(in, fromUserId);
		READ_REQUIRED(in, msg);
	}
};
using MsgFriendsNotifyNewmsg = Result<FriendsNotifyNewmsg>;

struct FriendsPraise : ScriptMessage {
	int praiseLeftCount = 0;
	std::vector<MsgGrowUpRewardItemData> rewards;
	std::vector<int64_t> objectUsers;

	void Read(const Json &in)
	{
		READ(in, praiseLeftCount);
		READ_REQUIRED(in, rewards, objectUsers);
	}
};
using MsgFriendsPraise = Result<FriendsPraise>;

struct FriendsReadFriends : ScriptMessage {
	struct Friends {
		Text name, icon, applyMsg;
		int64_t userId = 0, exp = 0;
		int vip_level = 0, is_member = 0, isOnline = 0;
		int isPraised = 0, hasNewMsg = 0;
		void Read(const Json &in) { READ(in, name, icon, exp, vip_level, is_member, isOnline, userId, isPraised, hasNewMsg, applyMsg); }
	};

	int maxCount = 0, maxPraiseCount = 0;
	int praiseLeftCount = 0, declineApply = 0;
	std::vector<Friends> friends;

	void Read(const Json &in)
	{
		READ(in, maxCount, maxPraiseCount, praiseLeftCount, declineApply);
		READ_REQUIRED(in, friends);
	}
};
using MsgFriendsReadFriends = Result<FriendsReadFriends>;

// `applicants` has the keys "new" and "old".
struct FriendsReadApplicants : ScriptMessage {
	bool declineApply = false;
	Map<Text, SharedList<FriendsReadFriends::Friends>> applicants;

	void Read(const Json &in)
	{
		READ(in, declineApply);
		READ_REQUIRED(in, applicants);
	}
};
using MsgFriendsReadApplicants = Result<FriendsReadApplicants>;

struct FriendsReadInfo : ScriptMessage {
	struct Info {
		using Gifts = MsgGrowUpRewardItemData;
		Text name, icon, infoId;
		int64_t userId = 0, exp = 0, ts = 0;
		// The server's spelling.
		int is_membei = 0;
		int vip_level = 0, isOnline = 0, isGiftsGot = 1;
		std::vector<Gifts> gifts;
		void Read(const Json &in) { READ(in, name, icon, infoId, exp, vip_level, is_membei, isOnline, userId, ts, isGiftsGot, gifts); }
	};

	bool declineApply = false;
	Map<Text, SharedList<Info>> info;

	void Read(const Json &in)
	{
		READ(in, declineApply);
		READ_REQUIRED(in, info);
	}
};
using MsgFriendsReadInfo = Result<FriendsReadInfo>;
}

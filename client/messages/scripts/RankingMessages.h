// Rankings in the lobby, and rewards for VIPs and members.
#pragma once

#include "ScriptMessage.h"
#include "client/messages/GameDataMessage.h"

namespace Rivu {
struct LobbyRanking : ScriptMessage {
	struct Tabs {
		struct Type {
			Text rankValueIcon, typeName;
			void Read(const Json &in) { READ(in, rankValueIcon, typeName); }
		};

		struct Myself {
			int32_t rank = 0;
			Text score;
			void Read(const Json &in) { READ(in, rank, score); }
		};

		struct RankDatas {
			struct Detail {
				Text name, headUrl, rankValue;
				int32_t uLv = 0, vipLv = 0;
				void Read(const Json &in) { READ(in, name, headUrl, rankValue, uLv, vipLv); }
			};

			int32_t rank = 0;
			int64_t userId = 0;
			Text rankPic;
			Detail detail;

			void Read(const Json &in)
			{
				READ(in, rank, rankPic, userId);
				READ_REQUIRED(in, detail);
			}
		};

		Text rankId, issueNum, name;
		Type type;
		Myself myself;
		std::vector<RankDatas> rankDatas;

		void Read(const Json &in)
		{
			READ(in, rankId, issueNum, name);
			READ_REQUIRED(in, type, myself, rankDatas);
		}
	};

	Text rankKey;
	std::vector<Tabs> tabs;

	void Read(const Json &in)
	{
		READ(in, rankKey);
		READ_REQUIRED(in, tabs);
	}
};
using MsgLobbyRanking = Result<LobbyRanking>;

// A VIP who returns gets a reward on each of seven days.
struct HighVipBackStatus : ScriptMessage {
	using DayInfo = GameData::HighVipBack::DayInfo;
	int32_t uidType = 0, leftSeconds = 0, dayIndex = 0;
	std::map<int32_t, DayInfo> days;
	void Read(const Json &in);
};

struct MsgHighVipBackStatus : Result<HighVipBackStatus> {
	// Filled by scripts.
	struct DayInfo : Shared {
		Text day;
		int32_t value = 0, state = 0;
	};
};

struct HighVipBackReward : ScriptMessage {
	int32_t dayIndex = 0;
	Rewards rewards;
	void Read(const Json &in);
};

struct MsgHighVipBackReward : Result<HighVipBackReward> {
	struct RewardItem : Shared {
		int32_t itemId = 0, itemCount = 0;
	};
};

// Items only.
struct SuperVipReward {
	int32_t code = 0;
	Rewards rewards;
	void Read(const Json &in);
};
using MsgSuperVipReward = Result<SuperVipReward>;

struct SuperVipTip {
	int32_t state = 0;
	void Read(const Json &in) { READ(in, state); }
};
using MsgSuperVipTip = Result<SuperVipTip>;

struct WeekMember {
	int32_t code = 0;
	void Read(const Json &in) { READ(in, code); }
};
using WeekMemReward = Result<WeekMember>;
}

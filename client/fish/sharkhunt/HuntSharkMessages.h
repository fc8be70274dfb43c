// The hunt for the great shark: its state, a volley of torpedoes, and two lists of the best hunters. The server calls torpedoes big
// firecrackers, and the shark Nian. A `code` or `reason` other than 0 is a refusal.
#pragma once

#include "client/messages/paid/MsgArtifactAddition.h"
#include "client/messages/paid/MsgGiftItem.h"
#include "client/net/MessageReading.h"
#include "client/net/MsgBase.h"

namespace Rivu {
struct HuntMessage {
	struct DeadAward {
		int64_t count = 0;
		Text name;
		void Read(const Json &in) { READ(in, count, name); }
	};

	int gameId = 0;
	int64_t userId = 0;
	// 0 for success.
	int reason = 0;
	int small_firecrackers = 0, big_firecrackers = 0;
	int can_get_sfirecracker = 0, can_get_bfirecracker = 0;
	Text nian_type;
	int64_t nian_hp = 0, nian_full_hp = 0;
	// The reward for the last hit.
	DeadAward dead_award;

protected:
	// All but `reason`: a refusal has nothing else.
	void ReadState(const Json &in);
};

struct NewYearBattle : HuntMessage {
	// Whether today's torpedoes were taken.
	int isReceived = 0;
	// Not used by the game.
	int is_last_day = 0, isUndead = 0;
	Map<Text, int> vipPrivilege, fishDrop;
	void Read(const Json &in);
};
using MsgNewYearBattle = Result<NewYearBattle>;

struct NewYearHitNian : HuntMessage {
	int changed = 0, cost_diamond = 0, isOver = 0;
	int64_t damage = 0;
	Rewards rwx;
	std::optional<MsgArtifactAddition> artifactAddition;
	void Read(const Json &in);
};
using MsgNewYearHitNian = Result<NewYearHitNian>;

struct GetFireCracker {
	int gameId = 0;
	int64_t userId = 0;
	int reason = 0;
	int small_firecrackers = 0, big_firecrackers = 0;
	int small_inc = 0, big_inc = 0;

	void Read(const Json &in)
	{
		READ(in, gameId, userId, small_firecrackers, big_firecrackers, small_inc, big_inc);
		ReadReason(in, reason);
	}
};
using MsgGetFireCracker = Result<GetFireCracker>;

// The ranking by total damage.
struct SeckillingRank {
	struct MyselfClass {
		int64_t score = 0;
		int rank = 0;
		void Read(const Json &in) { READ(in, score, rank); }
	};

	struct RankDataClass {
		struct DetailClass {
			int64_t rankValue = 0;
			Text name, headUrl;
			int vip = 0;
			void Read(const Json &in) { READ(in, rankValue, name, headUrl, vip); }
		};

		int64_t userId = 0;
		int rank = 0;
		DetailClass detail;

		void Read(const Json &in)
		{
			READ(in, userId, rank);
			READ_REQUIRED(in, detail);
		}
	};

	struct RankRewardClass {
		Text name;
		int64_t count = 0;
		void Read(const Json &in) { READ(in, name, count); }
	};

	int gameId = 0, reason = 0;
	int64_t userId = 0;
	MyselfClass myself;
	std::vector<RankDataClass> rankDatas;
	// One list for each tier.
	std::vector<std::vector<RankRewardClass>> rankRewardForClientShow;
	void Read(const Json &in);
};
using MsgSeckillingRank = Result<SeckillingRank>;

// The ranking by the hardest hit of the day.
struct HeroRankData {
	struct ResClass {
		struct UserInfoClass {
			int64_t uid = 0, score = 0;
			// The hunter's name.
			Text un;
			void Read(const Json &in) { READ(in, uid, score, un); }
		};

		struct RewardInfoClass {
			int64_t count = 0;
			Text name, textName;
			void Read(const Json &in) { READ(in, count, name, textName); }
		};

		int ownRank = 0;
		int64_t ownScore = 0, nowTs = 0;
		// Today's hunters.
		std::vector<UserInfoClass> nowRanks;
		// Yesterday's hunters.
		std::vector<UserInfoClass> ysRanks;
		// The reward of each place.
		std::vector<RewardInfoClass> everydaySuperRewardForClientShow;

		void Read(const Json &in)
		{
			READ(in, ownRank, ownScore, nowTs);
			READ_REQUIRED(in, nowRanks, ysRanks, everydaySuperRewardForClientShow);
		}
	};

	int gameId = 0;
	int64_t userId = 0;
	ResClass res;

	void Read(const Json &in)
	{
		READ(in, gameId, userId);
		READ_REQUIRED(in, res);
	}
};
using MsgHeroRankData = Result<HeroRankData>;

// Torpedoes that come with purchases.
struct HuntSharkChargeInfo {
	// The purchases so far.
	int64_t charge_record = 0;
	// The torpedoes that the player has taken.
	int received_nums = 0;
	// The purchases that bring one torpedo.
	int base_conch_num = 0;
	// The torpedoes that the player can take now.
	int can_receive_nums = 0;
	void Read(const Json &in);
};
using MsgHuntSharkChargeInfo = Result<HuntSharkChargeInfo>;

struct HuntSharkChargeReward {
	int code = 0;
	Rewards rewards;
	void Read(const Json &in);
};
using MsgHuntSharkChargeReward = Result<HuntSharkChargeReward>;
}

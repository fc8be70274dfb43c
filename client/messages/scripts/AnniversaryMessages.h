// The lottery of the second anniversary.
#pragma once

#include "ScriptMessage.h"

namespace Rivu {
// A reward that also carries an http_id. The lists of prizes and the drawn rewards both use it.
struct SecondAnniversaryItem : MsgGrowUpRewardItemData {
	int http_id = 0;

	void Read(const Json &in)
	{
		// This Read hides the one of the base, so without this call only http_id would be filled.
		MsgGrowUpRewardItemData::Read(in);
		READ(in, http_id);
	}
};

struct SecondAnniversaryLotteryInfo : ScriptMessage {
	struct ActivityInfo {
		// One step of the lottery: a number of points and the rewards that belong to it.
		struct LotteryRewardInfo {
			using Item = SecondAnniversaryItem;
			int points = 0;
			std::vector<Item> item;

			void Read(const Json &in)
			{
				READ(in, points);
				READ_REQUIRED(in, item);
			}
		};

		int64_t start_time = 0, end_time = 0;
		// Counts by a text key, even where a key looks like a number.
		Map<Text, int> lottery_count_info;
		std::vector<LotteryRewardInfo> lottery_rewards_info;

		void Read(const Json &in)
		{
			READ(in, start_time, end_time);
			// Both collections must be in the document; the times above are read without that
			// demand.
			READ_REQUIRED(in, lottery_count_info, lottery_rewards_info);
		}
	};
	ActivityInfo activity_info;
	void Read(const Json &in) { READ_REQUIRED(in, activity_info); }
};
using MsgSecondAnniversaryLotteryInfo = Result<SecondAnniversaryLotteryInfo>;

struct SecondAnniversaryLotteryBuyEgg : ScriptMessage {
	// Mirrors the member "res" of the document, but its rewards are filtered by Read and may be
	// fewer than the server sent.
	struct ResClass {
		int eggCount = 0;
		// Items only.
		Rewards rewards;
	};
	ResClass res;
	// Servers do not tell this count.
	int buyCount = 0;
	void Read(const Json &in);
};
using MsgSecondAnniversaryLotteryBuyEgg = Result<SecondAnniversaryLotteryBuyEgg>;

// One row of the ranking, used for the list and for the player's own place.
struct SecondAnniversaryRank {
	int rank = 0, vip_level = 0;
	int64_t rank_score = 0;
	Text user_name, head_url;
	// The values stay unread documents, so whoever shows them has to read them.
	Map<Text, Json> rank_reward;

	void Read(const Json &in)
	{
		READ(in, rank, vip_level, rank_score, user_name, head_url);
		READ_REQUIRED(in, rank_reward);
	}
};

struct SecondAnniversaryLotteryRanking : ScriptMessage {
	struct RankInfo {
		using Rank_Info = SecondAnniversaryRank;
		using MyRankInfo = SecondAnniversaryRank;
		std::vector<Rank_Info> rank_info;
		// Empty when the document has no place for the player; check it before use.
		std::optional<MyRankInfo> my_rank_info;

		void Read(const Json &in)
		{
			READ_REQUIRED(in, rank_info);
			READ(in, my_rank_info);
		}
	};
	RankInfo rankInfo;
	void Read(const Json &in) { READ_REQUIRED(in, rankInfo); }
};
using MsgSecondAnniversaryLotteryRanking = Result<SecondAnniversaryLotteryRanking>;

struct SecondAnniversaryLotteryReward : ScriptMessage {
	using ResReward = SecondAnniversaryItem;
	// The res_code is separate from the code of the message, and Read acts on neither.
	int res_code = 0, lottery_type = 0;
	std::vector<int> res_order;
	std::vector<ResReward> res_reward;

	void Read(const Json &in)
	{
		READ(in, res_code, lottery_type);
		READ_REQUIRED(in, res_order, res_reward);
	}
};
using MsgSecondAnniversaryLotteryReward = Result<SecondAnniversaryLotteryReward>;
}

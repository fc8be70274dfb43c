// Christmas eggs that grow and break, rewards for each login, and a ranking.
#pragma once

#include "ScriptMessage.h"

namespace Rivu {
// Three messages share this type: buying, raising the level and the lottery all answer with an egg
// and a reward.
struct ChristmasEgg : ScriptMessage {
	int eggIndex = 0, eggId = 0;
	// A plain amount, not a list of items as in ChristmasEggGetReward.
	int64_t reward = 0;
	void Read(const Json &in) { READ(in, eggIndex, eggId, reward); }
};
using MsgChristmasBuyYuBi = Result<ChristmasEgg>;
using MsgChristmasEggLevelUp = Result<ChristmasEgg>;
using MsgChristmasEggLottery = Result<ChristmasEgg>;

struct ChristmasEggActInfo : ScriptMessage {
	// The document nests one "info" in another. Info1 is the outer one with the Id, Info2 the
	// inner one with times and tasks.
	struct Info1 {
		struct Info2 {
			struct Task {
				int Id = 0, finished = 0;
				int activeTaskGunLevel = 0, hasReward = 0;

				void Read(const Json &in)
				{
					READ(in, activeTaskGunLevel, finished, hasReward);
					// The key is lower case here, while Info1 reads its own Id under a key with a
					// capital letter.
					ReadMember(in, "id", Id);
				}
			};

			int64_t startTime = 0, endTime = 0;
			int buyYubiLeftTimes = 0;
			std::vector<Task> Tasks;

			void Read(const Json &in)
			{
				READ(in, buyYubiLeftTimes, endTime, startTime);
				// The key is "task" in the singular, though it holds the whole list.
				ReadRequiredMember(in, "task", Tasks);
			}
		};

		Text Id;
		Info2 info2;

		void Read(const Json &in)
		{
			READ(in, Id);
			ReadRequiredMember(in, "info", info2);
		}
	};
	Info1 info1;
	void Read(const Json &in) { ReadRequiredMember(in, "info", info1); }
};
using MsgChristmasEggActInfo = Result<ChristmasEggActInfo>;

struct ChristmasEggGetReward : ScriptMessage {
	int eggIndex = 0;
	// Holds one entry at most, or none if the server sent an empty list.
	Rewards rewards;
	void Read(const Json &in);
};
using MsgChristmasEggGetReward = Result<ChristmasEggGetReward>;

struct ChristmasLoginReward : ScriptMessage {
	// Tells which activity the reward belongs to.
	int actId = 0;
	Rewards rewards;
	void Read(const Json &in);
};
using MsgChristmasLoginReward = Result<ChristmasLoginReward>;

struct ChristmasScoreRank : ScriptMessage {
	// Puts the player's own place next to the list. Both must be in the document.
	struct RankInfo {
		struct MyRank {
			int64_t score = 0;
			int rank = 0;
			void Read(const Json &in) { READ(in, score, rank); }
		};

		struct RankData {
			Text userName, userIcon;
			int vip_level = 0;
			int64_t uid = 0, score = 0;
			void Read(const Json &in) { READ(in, userName, userIcon, vip_level, uid, score); }
		};

		MyRank myRank;
		std::vector<RankData> ranks;

		void Read(const Json &in)
		{
			// The document's names differ from the fields: mineRank is the player's own entry, and
			// rankInfo is the list inside the outer member of the same name.
			ReadRequiredMember(in, "mineRank", myRank);
			ReadRequiredMember(in, "rankInfo", ranks);
		}
	};
	RankInfo rankInfo;
	void Read(const Json &in) { READ_REQUIRED(in, rankInfo); }
};
using MsgChristmasScoreRank = Result<ChristmasScoreRank>;
}

// Tables of contests that only scripts read.
#pragma once

#include "Table.h"

namespace Rivu::Config {
// The rewards of a tournament of this level.
struct ConfigRoomTournamentReward : Shared {
	struct Reward {
		int32_t type = 0;
		int32_t number = 0;
		// Key of a text.
		Text description;
	};

	int32_t match_lvl = 0;
	// Rewards of the best table, then of the ranks 1 to 10.
	Reward tableno1;
	std::array<Reward, 10> ranks;

	void Read(const RowReader &in);
};

inline Table roomTournamentRewards{"ct_timematch_reward", &ConfigRoomTournamentReward::match_lvl};
inline Obj<ConfigRoomTournamentReward> GetTournamentReward(int32_t level) { return roomTournamentRewards.Get(level); }
// The level itself if it has rewards, else 0. For scripts.
inline int32_t GetMatchRewardByLevel(int32_t level) { return roomTournamentRewards.Get(level, &ConfigRoomTournamentReward::match_lvl); }
int32_t GetRoomTournamentRewardId(int32_t level, int32_t rank);
int32_t GetRoomTournamentRewardNum(int32_t level, int32_t rank);
int32_t GetRoomTournamentTableRewardId(int32_t level);
int32_t GetRoomTournamentTableRewardNum(int32_t level);
// None without such a reward.
std::optional<Text> GetRoomTournamentRewardDes(int32_t level, int32_t rank);
std::optional<Text> GetRoomTournamentTableRewardDes(int32_t level);

// A competition at fixed hours, with its ticket and its two goals. Seasons are another thing: Competitiondata.
struct ConfigCompetition : Shared {
	int32_t competition_id = 0;
	int32_t competition_type = 0;
	Text competition_starttime;
	Text competition_endtime;
	Text competition_signuptime;
	int32_t competition_ticket = 0;
	int32_t competition_length = 0;
	int32_t competition_bullet_number = 0;
	int32_t dailygoal_1 = 0;
	int32_t reward_1_type = 0;
	int32_t reward_1_number = 0;
	int32_t dailygoal_2 = 0;
	int32_t reward_2_type = 0;
	int32_t reward_2_number = 0;

	void Read(const RowReader &in);
};

inline Table competition{"ct_competition", &ConfigCompetition::competition_id};
inline Obj<ConfigCompetition> GetCompetition(int32_t id) { return competition.Get(id); }

// What a rank in a contest brings.
struct ConfigCompetitionReward : Shared {
	int32_t rank = 0;
	int32_t reward_type = 0;
	int32_t reward_number = 0;

	void Read(const RowReader &in)
	{
		in.ReadKey(rank);
		COLUMNS(in, reward_type, reward_number);
	}
};

inline Table arenaReward{"ct_competition_reward", &ConfigCompetitionReward::rank};
// The reward in that row of the table, from 0 on.
Obj<ConfigCompetitionReward> GetArenaReward(int32_t index);
inline int32_t GetArenaRewardCount() { return arenaReward.rows.Size(); }

// A race at the table to catch fish of three kinds.
struct ConfigMatchTask : Shared {
	int32_t quest_id = 0;
	int32_t quest_lvl = 0;
	int32_t quest_scene = 0;
	int32_t quest_time = 0;
	// A kind of fish.
	int32_t target1 = 0;
	// How many fish of the first kind are to be caught; the other pairs likewise.
	int32_t number1 = 0;
	Text target1_icon;
	int32_t target2 = 0;
	int32_t number2 = 0;
	Text target2_icon;
	int32_t target3 = 0;
	int32_t number3 = 0;
	Text target3_icon;
	int32_t reward = 0;

	void Read(const RowReader &in);
};

inline Table matchTask{"ct_match_task", &ConfigMatchTask::quest_id};
inline Obj<ConfigMatchTask> GetMatchTask(int32_t questId) { return matchTask.Get(questId); }
}

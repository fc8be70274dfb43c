// Tables of contests that only scripts read.
#pragma once

#include "Table.h"

namespace Rivu::Config {
// The rewards of a tournament of this level.
struct ConfigRoomTournamentReward : Shared {
	struct Reward {
		int type = 0;
		int number = 0;
		// Key of a text.
		Text description;
	};

	int match_lvl = 0;
	// Rewards of the best table, then of the ranks 1 to 10.
	Reward tableno1;
	std::array<Reward, 10> ranks;

	void Read(const RowReader &in);
};

inline Table roomTournamentRewards{"ct_timematch_reward", &ConfigRoomTournamentReward::match_lvl};
inline Obj<ConfigRoomTournamentReward> GetTournamentReward(int level) { return roomTournamentRewards.Get(level); }
// The level itself if it has rewards, else 0. For scripts.
inline int GetMatchRewardByLevel(int level) { return roomTournamentRewards.Get(level, &ConfigRoomTournamentReward::match_lvl); }
int GetRoomTournamentRewardId(int level, int rank);
int GetRoomTournamentRewardNum(int level, int rank);
int GetRoomTournamentTableRewardId(int level);
int GetRoomTournamentTableRewardNum(int level);
// None without such a reward.
std::optional<Text> GetRoomTournamentRewardDes(int level, int rank);
std::optional<Text> GetRoomTournamentTableRewardDes(int level);

// A competition at fixed hours, with its ticket and its two goals. Seasons are another thing: Competitiondata.
struct ConfigCompetition : Shared {
	int competition_id = 0;
	int competition_type = 0;
	Text competition_starttime;
	Text competition_endtime;
	Text competition_signuptime;
	int competition_ticket = 0;
	int competition_length = 0;
	int competition_bullet_number = 0;
	int dailygoal_1 = 0;
	int reward_1_type = 0;
	int reward_1_number = 0;
	int dailygoal_2 = 0;
	int reward_2_type = 0;
	int reward_2_number = 0;

	void Read(const RowReader &in);
};

inline Table competition{"ct_competition", &ConfigCompetition::competition_id};
inline Obj<ConfigCompetition> GetCompetition(int id) { return competition.Get(id); }

// What a rank in a contest brings.
struct ConfigCompetitionReward : Shared {
	int rank = 0;
	int reward_type = 0;
	int reward_number = 0;

	void Read(const RowReader &in)
	{
		in.ReadKey(rank);
		COLUMNS(in, reward_type, reward_number);
	}
};

inline Table arenaReward{"ct_competition_reward", &ConfigCompetitionReward::rank};
// The reward in that row of the table, from 0 on.
Obj<ConfigCompetitionReward> GetArenaReward(int index);
inline int GetArenaRewardCount() { return arenaReward.rows.Size(); }

// A race at the table to catch fish of three kinds.
struct ConfigMatchTask : Shared {
	int quest_id = 0;
	int quest_lvl = 0;
	int quest_scene = 0;
	int quest_time = 0;
	// A kind of fish.
	int target1 = 0;
	// How many fish of the first kind are to be caught; the other pairs likewise.
	int number1 = 0;
	Text target1_icon;
	int target2 = 0;
	int number2 = 0;
	Text target2_icon;
	int target3 = 0;
	int number3 = 0;
	Text target3_icon;
	int reward = 0;

	void Read(const RowReader &in);
};

inline Table matchTask{"ct_match_task", &ConfigMatchTask::quest_id};
inline Obj<ConfigMatchTask> GetMatchTask(int questId) { return matchTask.Get(questId); }
}

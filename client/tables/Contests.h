// What players compete for at the tables.
#pragma once

#include "Table.h"

namespace Rivu::Config {
// A tournament at the table: three kinds of fish that count.
struct ConfigRoomTournament : Shared {
	int match_id = 0;
	int match_lvl = 0;
	int target1 = 0;
	int target2 = 0;
	int target3 = 0;
	Text target1_icon;
	Text target2_icon;
	Text target3_icon;
	Text target1_score;
	Text target2_score;
	Text target3_score;

	void Read(const RowReader &in);
};

inline Table roomTournaments{"ct_timematch", &ConfigRoomTournament::match_id};
inline Obj<ConfigRoomTournament> GetTournament(int matchId) { return roomTournaments.Get(matchId); }
inline int GetMatchLevel(int matchId) { return roomTournaments.Get(matchId, &ConfigRoomTournament::match_lvl); }

// A race for a treasure at the table: fish of three kinds to catch.
struct TreasureTaskConfig : Shared {
	int task_id = 0;
	int task_lv = 0;
	int task_scene = 0;
	int task_time = 0;
	// A kind of fish.
	int target1 = 0;
	// How many fish of the first kind are to be caught; the other pairs likewise.
	int number1 = 0;
	int target2 = 0;
	int number2 = 0;
	int target3 = 0;
	int number3 = 0;
	int reward = 0;

	// The kinds of fish, and how many of each.
	std::array<std::pair<int, int>, 3> Targets() const { return {{{target1, number1}, {target2, number2}, {target3, number3}}}; }
	void Read(const RowReader &in);
};

inline Table treasureTaskConfig{"ct_treasure_task", &TreasureTaskConfig::task_id};
inline Obj<TreasureTaskConfig> GetTreasureTask(int taskId) { return treasureTaskConfig.Get(taskId); }

// What a rank in the hunt for the Sea Beast brings.
struct BigMonsterReward : Shared {
	int rank = 0;
	int reward_type_1 = 0;
	Text reward_icon_1;
	int reward_number_1 = 0;
	int reward_type_2 = 0;
	Text reward_icon_2;
	int reward_number_2 = 0;
	int reward_type_3 = 0;
	Text reward_icon_3;
	int reward_number_3 = 0;

	// The items, and how many of each.
	std::array<std::pair<int, int>, 3> Rewards() const
	{
		return {{{reward_type_1, reward_number_1}, {reward_type_2, reward_number_2}, {reward_type_3, reward_number_3}}};
	}

	void Read(const RowReader &in);
};

inline Table bigMonsterRewards{"ct_big_monster_ranking", &BigMonsterReward::rank};
inline Obj<BigMonsterReward> GetBigMonsterReward(int rank) { return bigMonsterRewards.Get(rank); }
}

/*
 * Fills the rows of the contest tables from their columns and gives scripts single fields of a
 * reward. The tournament getters go through RewardOfRank or RewardOfTable, which give none for a
 * missing row or rank. From that the number getters make 0, while the text getters pass none on.
 */
#include "ScriptContests.h"

#include "Config.h"

using namespace std;

namespace Rivu::Config {
void ConfigRoomTournamentReward::Read(const RowReader &in)
{
	// Joins a prefix to three endings: "rank3reward" reads rank3reward_type, rank3reward_number
	// and rank3reward_description.
	auto read = [&](const Text &name, Reward &reward) {
		in.Read(name + "_type", reward.type);
		in.Read(name + "_number", reward.number);
		in.Read(name + "_description", reward.description);
	};
	in.ReadKey(match_lvl);
	read("tableno1", tableno1);
	for(size_t i = 0; i < ranks.size(); ++i)
		read("rank" + to_string(i + 1) + "reward", ranks[i]);
}

namespace {
	using Reward = ConfigRoomTournamentReward::Reward;

	optional<Reward> RewardOfRank(int level, int rank)
	{
		Obj<ConfigRoomTournamentReward> row = GetTournamentReward(level);
		// Ranks count from 1 and the array from 0: rank 10 is ranks[9], while 0 and 11 give none
		// instead of reading outside the array.
		return row && rank >= 1 && rank <= ssize(row->ranks) ? optional(row->ranks[rank - 1]) : nullopt;
	}

	optional<Text> Description(const optional<Reward> &reward) { return reward ? optional(Str(reward->description)) : nullopt; }

	optional<Reward> RewardOfTable(int level)
	{
		Obj<ConfigRoomTournamentReward> row = GetTournamentReward(level);
		return row ? optional(row->tableno1) : nullopt;
	}
}

// 0 can mean a missing reward as well as a 0 in the table.
int GetRoomTournamentRewardId(int level, int rank) { return RewardOfRank(level, rank).value_or(Reward()).type; }
int GetRoomTournamentRewardNum(int level, int rank) { return RewardOfRank(level, rank).value_or(Reward()).number; }
optional<Text> GetRoomTournamentRewardDes(int level, int rank) { return Description(RewardOfRank(level, rank)); }
int GetRoomTournamentTableRewardId(int level) { return RewardOfTable(level).value_or(Reward()).type; }
int GetRoomTournamentTableRewardNum(int level) { return RewardOfTable(level).value_or(Reward()).number; }
optional<Text> GetRoomTournamentTableRewardDes(int level) { return Description(RewardOfTable(level)); }

void ConfigCompetition::Read(const RowReader &in)
{
	in.ReadKey(competition_id);
	COLUMNS(in, competition_type, competition_starttime, competition_endtime, competition_signuptime);
	COLUMNS(in, competition_ticket, competition_length, competition_bullet_number);
	COLUMNS(in, dailygoal_1, reward_1_type, reward_1_number, dailygoal_2, reward_2_type, reward_2_number);
}

Obj<ConfigCompetitionReward> GetArenaReward(int index)
{
	// The index is a position in the table, not a rank: the key found there then leads to the row.
	const bool exists = index >= 0 && index < GetArenaRewardCount();
	return exists ? arenaReward.Get(arenaReward.rows.Keys().At(index)) : nullptr;
}

void ConfigMatchTask::Read(const RowReader &in)
{
	in.ReadKey(quest_id);
	COLUMNS(in, quest_lvl, quest_scene, quest_time);
	COLUMNS(in, target1, number1, target1_icon, target2, number2, target2_icon, target3, number3, target3_icon, reward);
}
}

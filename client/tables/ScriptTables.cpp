#include "ScriptTables.h"

#include "Config.h"

using namespace std;

namespace Rivu::Config {
void FishFrame::Read(const RowReader &in)
{
	in.ReadKey(fishResId);
	in.Read("normal_frames", normalFrames);
	in.Read("normal_delay", normalDelay);
	in.Read("fast_delay", fastDelay);
	in.Read("catch_frames", catchFrames);
	in.Read("catch_delay", catchDelay);
}

void ConfigRoomTournamentReward::Read(const RowReader &in)
{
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

	optional<Reward> RewardOfRank(int32_t level, int32_t rank)
	{
		Obj<ConfigRoomTournamentReward> row = GetTournamentReward(level);
		return row && rank >= 1 && rank <= ssize(row->ranks) ? optional(row->ranks[rank - 1]) : nullopt;
	}

	optional<Text> Description(const optional<Reward> &reward) { return reward ? optional(Str(reward->description)) : nullopt; }

	optional<Reward> RewardOfTable(int32_t level)
	{
		Obj<ConfigRoomTournamentReward> row = GetTournamentReward(level);
		return row ? optional(row->tableno1) : nullopt;
	}
}

int32_t GetRoomTournamentRewardId(int32_t level, int32_t rank) { return RewardOfRank(level, rank).value_or(Reward()).type; }
int32_t GetRoomTournamentRewardNum(int32_t level, int32_t rank) { return RewardOfRank(level, rank).value_or(Reward()).number; }
optional<Text> GetRoomTournamentRewardDes(int32_t level, int32_t rank) { return Description(RewardOfRank(level, rank)); }
int32_t GetRoomTournamentTableRewardId(int32_t level) { return RewardOfTable(level).value_or(Reward()).type; }
int32_t GetRoomTournamentTableRewardNum(int32_t level) { return RewardOfTable(level).value_or(Reward()).number; }
optional<Text> GetRoomTournamentTableRewardDes(int32_t level) { return Description(RewardOfTable(level)); }

void ConfigCompetition::Read(const RowReader &in)
{
	in.ReadKey(competition_id);
	COLUMNS(in, competition_type, competition_starttime, competition_endtime, competition_signuptime);
	COLUMNS(in, competition_ticket, competition_length, competition_bullet_number);
	COLUMNS(in, dailygoal_1, reward_1_type, reward_1_number, dailygoal_2, reward_2_type, reward_2_number);
}

Obj<ConfigCompetitionReward> GetArenaReward(int32_t index)
{
	const bool exists = index >= 0 && index < GetArenaRewardCount();
	return exists ? arenaReward.Get(arenaReward.rows.Keys().At(index)) : nullptr;
}

void ConfigMatchTask::Read(const RowReader &in)
{
	in.ReadKey(quest_id);
	COLUMNS(in, quest_lvl, quest_scene, quest_time);
	COLUMNS(in, target1, number1, target1_icon, target2, number2, target2_icon, target3, number3, target3_icon, reward);
}

void BigMonsterReward::Read(const RowReader &in)
{
	in.ReadKey(rank);
	COLUMNS(in, reward_type_1, reward_icon_1, reward_number_1);
	COLUMNS(in, reward_type_2, reward_icon_2, reward_number_2);
	COLUMNS(in, reward_type_3, reward_icon_3, reward_number_3);
}

// The two tables have different names for their columns.
void ConfigXiaoGeiMu1::Read(const RowReader &in)
{
	in.ReadKey(game_lvl);
	in.Read("Min_Gold", min_gold);
	in.Read("Unlock_weapon", unlock_weapon);
}

void ConfigXiaoGeiMu2::Read(const RowReader &in)
{
	in.ReadKey(game_lvl);
	COLUMNS(in, min_gold, unlock_weapon);
}

int32_t GetUulockWeapon(int32_t level)
{
	if(level == 1)
		return xiaoGeiMus1.Get(1, &ConfigXiaoGeiMu1::unlock_weapon);
	return level == 2 ? xiaoGeiMus2.Get(2, &ConfigXiaoGeiMu2::unlock_weapon) : 0;
}

int64_t GetMinGold(int32_t level)
{
	if(level == 1)
		return xiaoGeiMus1.Get(1, &ConfigXiaoGeiMu1::min_gold);
	return level == 2 ? xiaoGeiMus2.Get(2, &ConfigXiaoGeiMu2::min_gold) : 0;
}

void NewbieTaskConfig::Read(const RowReader &in)
{
	in.ReadKey(quest_id);
	COLUMNS(in, target, number, reward, reward_number, reward_icon);
}

void RebateTask::Read(const RowReader &in)
{
	in.ReadKey(id);
	COLUMNS(in, accumulative_amount, reward1_type, reward2_type, reward3_type, reward1_number, reward2_number, reward3_number);
	COLUMNS(in, reward1_icon, reward2_icon, reward3_icon, tips1, tips2, tips3);
}

Text GetAccumulativeAmount(int32_t id)
{
	Obj<RebateTask> task = GetRebateTask(id);
	return task ? to_string(task->accumulative_amount) : "";
}

namespace {
	optional<Text> TipsOf(int32_t id, Text RebateTask::*tips)
	{
		Obj<RebateTask> task = GetRebateTask(id);
		return task ? optional((*task).*tips) : nullopt;
	}
}

optional<Text> GetRebateTaskTips1(int32_t id) { return TipsOf(id, &RebateTask::tips1); }
optional<Text> GetRebateTaskTips2(int32_t id) { return TipsOf(id, &RebateTask::tips2); }
optional<Text> GetRebateTaskTips3(int32_t id) { return TipsOf(id, &RebateTask::tips3); }

void FestivalTask::Read(const RowReader &in)
{
	in.ReadKey(task_id);
	COLUMNS(in, task_description, task_viplimit, task_goal, task_weaponlvl, reward, reward_number, reward_icon);
}

void MerryChristmas::Read(const RowReader &in)
{
	in.ReadKey(position_id);
	COLUMNS(in, item_id_1, number_1, egg_lv_1, icon_1, gold, icon_scale);
}

void MerryChristmasRanking::Read(const RowReader &in)
{
	in.ReadKey(rank);
	COLUMNS(in, reward_type_1, reward_icon_1, reward_number_1);
}

void MerryChristmasTips::Read(const RowReader &in)
{
	in.ReadKey(position_id);
	COLUMNS(in, title, description);
}

void NewShare::Read(const RowReader &in)
{
	in.ReadKey(day_id);
	COLUMNS(in, gift_id, number, item_id, icon, item_describe);
}

void MoneyTree::Read(const RowReader &in)
{
	in.ReadKey(position_id);
	COLUMNS(in, item_id, number, work_integral);
}

void ConfigCardSys::Read(const RowReader &in)
{
	in.ReadKey(card_id);
	COLUMNS(in, card_star, card_type, card_icon, card_name, card_description);
}

void ConfigCardSysInfo::Read(const RowReader &in)
{
	in.ReadKey(season_ver);
	COLUMNS(in, groups_num, season_reward, type);
}
}

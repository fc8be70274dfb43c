/*
 * Fills rows of tables for scripts from their columns, and answers a few questions about single
 * fields. Each Read sets the key field, under which the table files the row once Read returns.
 * COLUMNS takes the column's name from the field's, so renaming a field there changes the column
 * that is looked for; where the two differ, in.Read names the column.
 */
#include "ScriptTables.h"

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

// Level 1 is row 1 of the first table and level 2 is row 2 of the second, so row 1 of the second
// is not used here. Other levels give 0, as does a missing row.
int GetUulockWeapon(int level)
{
	if(level == 1)
		return xiaoGeiMus1.Get(1, &ConfigXiaoGeiMu1::unlock_weapon);
	return level == 2 ? xiaoGeiMus2.Get(2, &ConfigXiaoGeiMu2::unlock_weapon) : 0;
}

int64_t GetMinGold(int level)
{
	if(level == 1)
		return xiaoGeiMus1.Get(1, &ConfigXiaoGeiMu1::min_gold);
	return level == 2 ? xiaoGeiMus2.Get(2, &ConfigXiaoGeiMu2::min_gold) : 0;
}

void RebateTask::Read(const RowReader &in)
{
	in.ReadKey(id);
	COLUMNS(in, accumulative_amount, reward1_type, reward2_type, reward3_type, reward1_number, reward2_number, reward3_number);
	COLUMNS(in, reward1_icon, reward2_icon, reward3_icon, tips1, tips2, tips3);
}

// An amount of 0 gives "0", so only a missing task gives an empty text.
Text GetAccumulativeAmount(int id)
{
	Obj<RebateTask> task = GetRebateTask(id);
	return task ? to_string(task->accumulative_amount) : "";
}

namespace {
	// One lookup for the three tips. An existing task gives its text even if that is empty; none
	// means that the task is missing.
	optional<Text> TipsOf(int id, Text RebateTask::*tips)
	{
		Obj<RebateTask> task = GetRebateTask(id);
		return task ? optional((*task).*tips) : nullopt;
	}
}

optional<Text> GetRebateTaskTips1(int id) { return TipsOf(id, &RebateTask::tips1); }
optional<Text> GetRebateTaskTips2(int id) { return TipsOf(id, &RebateTask::tips2); }
optional<Text> GetRebateTaskTips3(int id) { return TipsOf(id, &RebateTask::tips3); }

// Both DuanWuTask and MerryChristmasTask inherit this, so a column added here is looked for in
// both tables.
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

#include "Tasks.h"

using namespace std;

namespace Rivu::Config {
void DailyQuest::Read(const RowReader &in)
{
	in.ReadKey(quest_id);
	COLUMNS(in, quest_description, quest_activevalue);
	in.Read("zw_quest_goal", quest_goal);
	COLUMNS(in, quest_available, quest_icon);
}

void DailyQuestReward::Read(const RowReader &in)
{
	in.ReadKey(reward_lvl);
	COLUMNS(in, active_value, reward1_type, reward1_number, reward1_icon, reward2_type, reward2_number, reward2_icon);
}

void DailyQuestLucky::Read(const RowReader &in)
{
	in.ReadKey(position_id);
	COLUMNS(in, item_id, number, probability, icon_scale, icon);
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

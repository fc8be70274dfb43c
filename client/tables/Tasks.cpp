/*
 * Fills the rows of the daily and newcomers' tasks, their rewards and the daily wheel, the key
 * first and then the other columns.
 */
#include "Tasks.h"

namespace Rivu::Config {
void DailyQuest::Read(const RowReader &in)
{
	in.ReadKey(quest_id);
	COLUMNS(in, quest_description, quest_activevalue);
	// This column is not named like its field, so COLUMNS can't read it.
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
}

/*
 * Fills the rows of three contest tables. The key goes through ReadKey, and COLUMNS takes each
 * column by the member's name, so a renamed member would look for another column.
 */
#include "Contests.h"

namespace Rivu::Config {
void ConfigRoomTournament::Read(const RowReader &in)
{
	in.ReadKey(match_id);
	COLUMNS(in, match_lvl, target1, target2, target3);
	COLUMNS(in, target1_icon, target2_icon, target3_icon, target1_score, target2_score, target3_score);
}

void TreasureTaskConfig::Read(const RowReader &in)
{
	in.ReadKey(task_id);
	COLUMNS(in, task_lv, task_scene, task_time, target1, number1, target2, number2, target3, number3, reward);
}

void BigMonsterReward::Read(const RowReader &in)
{
	in.ReadKey(rank);
	COLUMNS(in, reward_type_1, reward_icon_1, reward_number_1);
	COLUMNS(in, reward_type_2, reward_icon_2, reward_number_2);
	COLUMNS(in, reward_type_3, reward_icon_3, reward_number_3);
}
}

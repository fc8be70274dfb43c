// The tasks of the day and those of newcomers, and what they bring.
#pragma once

#include "Table.h"

namespace Rivu::Config {
// A task of the day, and the activity points that it brings.
struct DailyQuest : Shared {
	int quest_id = 0;
	Text quest_description;
	int quest_activevalue = 0;
	double quest_goal = 0;
	int quest_available = 0;
	Text quest_icon;

	void Read(const RowReader &in);
};

inline Table DailyQuests{"ct_daily_quest", &DailyQuest::quest_id};
inline Obj<DailyQuest> GetDailyQuest(int quest_id) { return DailyQuests.Get(quest_id); }

// A box that opens at a number of activity points.
struct DailyQuestReward : Shared {
	int reward_lvl = 0;
	int active_value = 0;
	int reward1_type = 0;
	int reward1_number = 0;
	Text reward1_icon;
	int reward2_type = 0;
	int reward2_number = 0;
	Text reward2_icon;

	void Read(const RowReader &in);
};

inline Table DailyQuestRewards{"ct_dailyquest_reward", &DailyQuestReward::reward_lvl};
inline Obj<DailyQuestReward> GetDailyQuestReward(int reward_lvl) { return DailyQuestRewards.Get(reward_lvl); }

// A field of the daily wheel.
struct DailyQuestLucky : Shared {
	int position_id = 0;
	int item_id = 0;
	int number = 0;
	int probability = 0;
	float icon_scale = 0;
	Text icon;

	void Read(const RowReader &in);
};

inline Table DailyQuestLuckys{"ct_dailyquest_lucky", &DailyQuestLucky::position_id};
inline Obj<DailyQuestLucky> GetDailyQuestLucky(int position_id) { return DailyQuestLuckys.Get(position_id); }

// A task for newcomers.
struct NewbieTaskConfig : Shared {
	int quest_id = 0;
	Text target;
	int number = 0;
	int reward = 0;
	int reward_number = 0;
	Text reward_icon;

	void Read(const RowReader &in);
};

inline Table newbieTaskConfig{"ct_newbie_task", &NewbieTaskConfig::quest_id};
inline Obj<NewbieTaskConfig> GetNewbieTask(int quest_id) { return newbieTaskConfig.Get(quest_id); }
}

// Tables that only scripts read: no part of the game does yet.
#pragma once

#include "Table.h"

namespace Rivu::Config {
// The experience that a level takes, and its reward.
struct UserLvel : Shared {
	int level = 0;
	int64_t exp = 0;
	int64_t total_exp = 0;
	int64_t upgrade_reward = 0;

	void Read(const RowReader &in)
	{
		in.ReadKey(level);
		COLUMNS(in, exp, total_exp, upgrade_reward);
	}
};

inline Table userLvels{"ct_user_level", &UserLvel::level};
inline Obj<UserLvel> GetUserLvel(int level) { return userLvels.Get(level); }

// Parts of random names: 60 first ones, 7 in the middle, 100 last ones. "0" stands for none.
struct UserName : Shared {
	int id = 0;
	Text random1;
	Text random2;
	Text random3;

	void Read(const RowReader &in)
	{
		in.ReadKey(id);
		COLUMNS(in, random1, random2, random3);
	}
};

inline Table userNames{"ct_user_name", &UserName::id};
inline Obj<UserName> GetUserName(int id) { return userNames.Get(id); }

// What a kind of room asks for. The server's own list stands in RoomList.
struct ConfigScene : Shared {
	Text FishFarm_Name;
	int64_t Min_Bet = 0;
	int Max_LVL = 0;
	int64_t Min_Gold = 0;
	Text Unlock_Description;
	Text BGM;

	void Read(const RowReader &in)
	{
		in.ReadKey(FishFarm_Name);
		COLUMNS(in, Min_Bet, Max_LVL, Min_Gold, Unlock_Description, BGM);
	}
};

inline Table scene{"ct_scene", &ConfigScene::FishFarm_Name};
inline Obj<ConfigScene> GetScene(const Text &id) { return scene.Get(id); }

// The pictures of a fish that is drawn frame by frame.
struct FishFrame : Shared {
	int fishResId = 0;
	SharedList<int> normalFrames;
	float normalDelay = 0;
	float fastDelay = 0;
	SharedList<int> catchFrames;
	float catchDelay = 0;

	void Read(const RowReader &in);
};

inline Table fishFrames{"ct_fish_frame", &FishFrame::fishResId};
inline Obj<FishFrame> GetFishFrame(int fishResId) { return fishFrames.Get(fishResId); }
inline SharedList<int> NormalFrames(int fishResId) { return fishFrames.Get(fishResId, &FishFrame::normalFrames, {nullptr}); }
inline SharedList<int> CatchFrames(int fishResId) { return fishFrames.Get(fishResId, &FishFrame::catchFrames, {nullptr}); }

// The coins and the cannon that a level of the card game at the table requires.
struct CardGameLevel : Shared {
	int game_lvl = 0;
	int64_t min_gold = 0;
	int unlock_weapon = 0;
};

// Two such games, with a table each.
struct ConfigXiaoGeiMu1 : CardGameLevel {
	void Read(const RowReader &in);
};

struct ConfigXiaoGeiMu2 : CardGameLevel {
	void Read(const RowReader &in);
};

inline Table<ConfigXiaoGeiMu1> xiaoGeiMus1{"ct_mini_game1", &ConfigXiaoGeiMu1::game_lvl};
inline Table<ConfigXiaoGeiMu2> xiaoGeiMus2{"ct_mini_game2", &ConfigXiaoGeiMu2::game_lvl};
inline Obj<ConfigXiaoGeiMu1> GetXiaoGeiMu1(int level) { return xiaoGeiMus1.Get(level); }
inline Obj<ConfigXiaoGeiMu2> GetXiaoGeiMu2(int level) { return xiaoGeiMus2.Get(level); }
int GetUulockWeapon(int level);
int64_t GetMinGold(int level);

// A sector of the wheel.
struct ConfigTurnTable : Shared {
	int position_id = 0;
	Text item_id;
	int number = 0;
	int probability = 0;
	int cycle_upper_limit = 0;
	Text icon;

	void Read(const RowReader &in)
	{
		in.ReadKey(position_id);
		COLUMNS(in, item_id, number, probability, cycle_upper_limit, icon);
	}
};

inline Table turnTable{"ct_lucky_turntable", &ConfigTurnTable::position_id};
inline Obj<ConfigTurnTable> GetTurnTable(int position) { return turnTable.Get(position); }

// Rewards for players whose purchases add up to an amount.
struct RebateTask : Shared {
	int id = 0;
	int accumulative_amount = 0;
	Text reward1_type;
	Text reward2_type;
	Text reward3_type;
	int reward1_number = 0;
	int reward2_number = 0;
	int reward3_number = 0;
	Text reward1_icon;
	Text reward2_icon;
	Text reward3_icon;
	Text tips1;
	Text tips2;
	Text tips3;

	void Read(const RowReader &in);
};

inline Table rebateTasks{"ct_rebate_task", &RebateTask::id};
inline Obj<RebateTask> GetRebateTask(int id) { return rebateTasks.Get(id); }
// The amount as text; empty when there is no such task.
Text GetAccumulativeAmount(int id);
std::optional<Text> GetRebateTaskTips1(int id);
std::optional<Text> GetRebateTaskTips2(int id);
std::optional<Text> GetRebateTaskTips3(int id);

// A task of a festival, for players of a VIP level and a weapon.
struct FestivalTask : Shared {
	int task_id = 0;
	Text task_description;
	int task_viplimit = 0;
	int task_goal = 0;
	int task_weaponlvl = 0;
	int reward = 0;
	int reward_number = 0;
	Text reward_icon;

	void Read(const RowReader &in);
};

struct DuanWuTask : FestivalTask {};
inline Table<DuanWuTask> DuanWuTasks{"ct_duanwu_task", &DuanWuTask::task_id};
inline Obj<DuanWuTask> GetDuanWuTask(int task_id) { return DuanWuTasks.Get(task_id); }

struct MerryChristmasTask : FestivalTask {};
inline Table<MerryChristmasTask> DictMerryChristmasTask{"ct_egg_task", &MerryChristmasTask::task_id};
inline Obj<MerryChristmasTask> GetMerryChristmasTask(int task_id) { return DictMerryChristmasTask.Get(task_id); }

// An egg to break.
struct MerryChristmas : Shared {
	int position_id = 0;
	int item_id_1 = 0;
	int number_1 = 0;
	int egg_lv_1 = 0;
	Text icon_1;
	int64_t gold = 0;
	float icon_scale = 0;

	void Read(const RowReader &in);
};

inline Table DictMerryChristmas{"ct_egg", &MerryChristmas::position_id};
inline Obj<MerryChristmas> GetMerryChristmas(int position_id) { return DictMerryChristmas.Get(position_id); }

// What a rank in that event brings.
struct MerryChristmasRanking : Shared {
	int rank = 0;
	int reward_type_1 = 0;
	Text reward_icon_1;
	int reward_number_1 = 0;

	void Read(const RowReader &in);
};

inline Table DictMerryChristmasRanking{"ct_egg_ranking", &MerryChristmasRanking::rank};
inline Obj<MerryChristmasRanking> GetMerryChristmasRanking(int rank) { return DictMerryChristmasRanking.Get(rank); }

// A page of the festival's rules.
struct MerryChristmasTips : Shared {
	int position_id = 0;
	Text title;
	Text description;

	void Read(const RowReader &in);
};

inline Table DictMerryChristmasTips{"ct_chrismas_tips", &MerryChristmasTips::position_id};
inline Obj<MerryChristmasTips> GetMerryChristmasTtips(int position_id) { return DictMerryChristmasTips.Get(position_id); }

// A gift for sharing, a day each.
struct NewShare : Shared {
	int day_id = 0;
	int gift_id = 0;
	int number = 0;
	int item_id = 0;
	Text icon;
	Text item_describe;

	void Read(const RowReader &in);
};

inline Table NewShares{"ct_newshare", &NewShare::day_id};
inline Obj<NewShare> GetNewShare(int day_id) { return NewShares.Get(day_id); }

// The money tree's rewards for points.
struct MoneyTree : Shared {
	int position_id = 0;
	int item_id = 0;
	int number = 0;
	int work_integral = 0;

	void Read(const RowReader &in);
};

inline Table moneyTree{"ct_pocket_shop", &MoneyTree::position_id};
inline Obj<MoneyTree> GetMoneyTree(int position_id) { return moneyTree.Get(position_id); }

// A card to collect.
struct ConfigCardSys : Shared {
	int card_id = 0;
	int card_star = 0;
	int card_type = 0;
	Text card_icon;
	Text card_name;
	Text card_description;

	void Read(const RowReader &in);
};

inline Table configCardSys{"ct_cardsys", &ConfigCardSys::card_id};
inline Obj<ConfigCardSys> GetCardSys(int card_id) { return configCardSys.Get(card_id); }

// A season of the card book.
struct ConfigCardSysInfo : Shared {
	int season_ver = 0;
	int groups_num = 0;
	int season_reward = 0;
	int type = 0;

	void Read(const RowReader &in);
};

inline Table configCardSysInfo{"ct_cardsys_info", &ConfigCardSysInfo::season_ver};
inline Obj<ConfigCardSysInfo> GetCardSysInfo(int season_ver) { return configCardSysInfo.Get(season_ver); }
}

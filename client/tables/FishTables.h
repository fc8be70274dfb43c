// Fish, and the events and games around them at a table.
#pragma once

#include "Table.h"

namespace Rivu::Config {
// A kind of fish. FishKind has names for those that the code itself knows.
struct Fish : Shared {
	enum Type : int32_t { SMALL = 1, MIDDLE, BONUS, SPECIAL, BOSS };
	enum Show : int32_t { NONE, SHOW, SHOW_WITH_CARDS };

	int32_t fishResId = 0;
	Text fishName;
	Type fishType = SMALL;
	// Shots that choose their fish prefer a higher score.
	int32_t score = 0;
	// The higher, the more coins fly when the fish is caught.
	float fishValue = 0;
	// Codes of the effects that show the coins of a catch, see GameEffectDrop.cpp.
	List<int32_t> moneyEffect;
	// Codes of the effects on a caught fish, see GameEffectFish.cpp.
	List<int32_t> dieEffect;
	// Possible payouts, as multiples of the shot's cost; the first is the basic one.
	List<int32_t> scoreMultiples;
	// Fish with a higher priority are drawn above the others.
	float priority = 0;
	// The name in tasks; empty for none.
	Text family;
	// The name of the prize; empty for none.
	Text prizeName;
	// The music for the fish's arrival; empty for none.
	Text music;
	// Whether the fish's arrival is announced.
	bool isAnnounced = false;
	// The show after the catch, which may also deal the fish's cards.
	Show show = NONE;
	// The skill that the catcher gets; 0 for none.
	int32_t weapon = 0;

	void Read(const RowReader &in);
};

inline Table fishes{"ct_fish", &Fish::fishResId};
inline Obj<Fish> GetFish(int32_t fishResId) { return fishes.Get(fishResId); }
inline bool IsBoss(int32_t fishResId) { return fishes.Get(fishResId, &Fish::fishType) == Fish::BOSS; }
inline bool IsSmallFish(int32_t fishResId) { return fishes.Get(fishResId, &Fish::fishType) <= Fish::MIDDLE; }
inline float GetFishPriority(int32_t fishResId) { return fishes.Get(fishResId, &Fish::priority); }

// The pictures of a fish that is drawn frame by frame. Only scripts read this.
struct FishFrame : Shared {
	int32_t fishResId = 0;
	List<int32_t> normalFrames;
	float normalDelay = 0;
	float fastDelay = 0;
	List<int32_t> catchFrames;
	float catchDelay = 0;

	void Read(const RowReader &in);
};

inline Table fishFrames{"ct_fish_frame", &FishFrame::fishResId};
inline Obj<FishFrame> GetFishFrame(int32_t fishResId) { return fishFrames.Get(fishResId); }
inline List<int32_t> NormalFrames(int32_t fishResId) { return fishFrames.Get(fishResId, &FishFrame::normalFrames, {nullptr}); }
inline List<int32_t> CatchFrames(int32_t fishResId) { return fishFrames.Get(fishResId, &FishFrame::catchFrames, {nullptr}); }

// What a kind of room asks for. Only scripts read this; the server's own list stands in RoomList.
struct ConfigScene : Shared {
	Text FishFarm_Name;
	int64_t Min_Bet = 0;
	int32_t Max_LVL = 0;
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

// The show after a boss is caught: its seconds and its templates.
struct ConfigBossEffect : Shared {
	int32_t fishId = 0;
	float roundTime = 0;
	float extendRoundTime = 0;
	float explodeTime = 0;
	float extendExplodeTime = 0;
	float explodeFishDieDelayTime = 0;
	float extendExplodeFishDieDelayTime = 0;
	Text effectPrefab;
	Text explodePrefab;
	Text carrierPrefab;
	Text carrierBallPrefab;
	Text extendEffectPrefab;
	Text screenEdgeEffect;

	void Read(const RowReader &in);
};

inline Table configBossEffectDic{"ct_boss_base_effect", &ConfigBossEffect::fishId};
inline Obj<ConfigBossEffect> GetConfigBossEffect(int32_t fishId) { return configBossEffectDic.Get(fishId); }

// What a rank in the hunt for the Sea Beast brings. Only scripts read this.
struct BigMonsterReward : Shared {
	int32_t rank = 0;
	int32_t reward_type_1 = 0;
	Text reward_icon_1;
	int32_t reward_number_1 = 0;
	int32_t reward_type_2 = 0;
	Text reward_icon_2;
	int32_t reward_number_2 = 0;
	int32_t reward_type_3 = 0;
	Text reward_icon_3;
	int32_t reward_number_3 = 0;

	void Read(const RowReader &in);
};

inline Table bigMonsterRewards{"ct_big_monster_ranking", &BigMonsterReward::rank};
inline Obj<BigMonsterReward> GetBigMonsterReward(int32_t rank) { return bigMonsterRewards.Get(rank); }

// The coins and the cannon that a level of the card game at the table requires. Only scripts read this.
struct CardGameLevel : Shared {
	int32_t game_lvl = 0;
	int64_t min_gold = 0;
	int32_t unlock_weapon = 0;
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
inline Obj<ConfigXiaoGeiMu1> GetXiaoGeiMu1(int32_t level) { return xiaoGeiMus1.Get(level); }
inline Obj<ConfigXiaoGeiMu2> GetXiaoGeiMu2(int32_t level) { return xiaoGeiMus2.Get(level); }
int32_t GetUulockWeapon(int32_t level);
int64_t GetMinGold(int32_t level);

// A race for a treasure at the table: fish of three kinds to catch.
struct TreasureTaskConfig : Shared {
	int32_t task_id = 0;
	int32_t task_lv = 0;
	int32_t task_scene = 0;
	int32_t task_time = 0;
	// A kind of fish.
	int32_t target1 = 0;
	// How many of it are to be caught; the other pairs likewise.
	int32_t number1 = 0;
	int32_t target2 = 0;
	int32_t number2 = 0;
	int32_t target3 = 0;
	int32_t number3 = 0;
	int32_t reward = 0;

	// The kinds of fish, and how many of each.
	std::array<std::pair<int32_t, int32_t>, 3> Targets() const { return {{{target1, number1}, {target2, number2}, {target3, number3}}}; }
	void Read(const RowReader &in);
};

inline Table treasureTaskConfig{"ct_treasure_task", &TreasureTaskConfig::task_id};
inline Obj<TreasureTaskConfig> GetTreasureTask(int32_t taskId) { return treasureTaskConfig.Get(taskId); }

// A grade of the lottery for bonus fish, with six prizes.
struct Lottery : Shared {
	struct Prize {
		int32_t id = 0;
		Text icon;
		int32_t number = 0;
	};

	int32_t lotteryId = 0;
	// The coins that the pool needs for this grade.
	int32_t threshold = 0;
	std::array<Prize, 6> prizes;

	void Read(const RowReader &in);
	// The prize of that name, "prize1" to "prize6". Any other name returns zeros.
	Prize GetPrize(const Text &index) const;
};

struct LotteryUnion : Lottery {};
inline Table lotterys{"ct_lottery", &Lottery::lotteryId};
inline Table<LotteryUnion> lotteryUnions{"ct_lottery_union", &LotteryUnion::lotteryId};

inline Obj<Lottery> GetLottery(int32_t grade) { return lotterys.Get(grade); }
inline int32_t GetLotteryThreshold(int32_t grade) { return lotterys.Get(grade, &Lottery::threshold); }
int32_t GetLotterPrize(int32_t grade, const Text &index);
int32_t GetLotteryPrizeNum(int32_t grade, const Text &index);
Text GetLotteryPrizeIcon(int32_t grade, const Text &index);
inline Obj<LotteryUnion> GetLotteryUnion(int32_t grade) { return lotteryUnions.Get(grade); }
inline int32_t GetLotteryUnionThreshold(int32_t grade) { return lotteryUnions.Get(grade, &LotteryUnion::threshold); }
int32_t GetLotteryUnionPrize(int32_t grade, const Text &index);
int32_t GetLotteryUnionPrizeNum(int32_t grade, const Text &index);
Text GetLotteryUnionPrizeIcon(int32_t grade, const Text &index);
}

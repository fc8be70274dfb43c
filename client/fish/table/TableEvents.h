#pragma once

#include "DieReason.h"
#include "MsgGiftItem.h"
#include "ReadArgs.h"

namespace Rivu {
// "catch_success", "big_monster_drop", "inner_laser_hit_fish"
struct FishCaught {
	int reason = DieReason::CATCH, seatId = 0, bulletId = 0, fishId = 0;
	List<Obj<MsgCommonItem>> items;
	int weaponId = 0;
	// Whether the reward flies to the seat, or to the counter of a show.
	bool isRecovery = true;
};

// "catch_boss"
struct BossCaught {
	int reason = DieReason::CATCH, seatId = 0, bulletId = 0, fishId = 0;
	List<Obj<MsgCommonItem>> items;
	int weaponId = 0, rounds = 0;
	int64_t gain = 0;
	bool isCarrierBall = false;
	int awakeRound = 0, maxRounds = 0;
};

// The common first arguments of all events about a caught fish.
struct FishTaken {
	int reason = DieReason::CATCH, seatId = 0, bulletId = 0, fishId = 0;
};

// "inner_skill_explode_fish"
struct FishExploded {
	int reason = DieReason::CATCH, seatId = 0, bulletId = 0, fishId = 0;
	int64_t coins = 0;
	float delay = 0;
	int weaponId = 0;
	bool isRecovery = true;
	int bossId = 0;
};

// "player_leave"
struct PlayerLeft {
	int64_t userId = 0;
	int seatId = 0;
};

// "multiple_changed"
struct MultipleChanged {
	int seatId = 0, multiple = 0;
	// The selected cannon is still locked: it is only on display.
	bool isPreview = false;
};

// "gold_info_change", "diamond_info_change"
struct PurseChanged {
	int64_t userId = 0, amount = 0;
};

// "wing_dress"
struct WingsChanged {
	int64_t userId = 0;
	// 0 for none.
	int wingId = 0;
};

// "lottery_result"
struct LotteryDrawn {
	int seatId = 0;
	Obj<LotteryTask::Reward> reward;
	int64_t userId = 0;
};

// "table_smile"
struct ThingThrown {
	int fromSeat = 0, toSeat = 0, expressionId = 0;
};

// "weapon_upgrade"
struct CannonUpgraded {
	int seatId = 0, weaponId = 0;
	// What the upgrade has brought.
	int64_t coins = 0;
};

// "inner_fish_in_screen", "inner_fish_out_screen"
struct FishSeen {
	int fishId = 0, fishResId = 0;
};

// "inner_bullet_hit_fish"
struct BulletHit {
	int seatId = 0, bulletId = 0, fishId = 0;
	Vec2 dir;
};

// "fish_new"
struct FishBorn {
	int fishId = 0, fishResId = 0;
	bool isLastWave = false;
	int pathId = 0;
};

// "drill_explode"
struct DrillBurst {
	int seatId = 0;
	Vec2 at;
	List<int> fishIds;
	int64_t gain = 0;
	int drillFishId = 0, evtId = 0;
};

// "sbomb_burst"
struct BombBurst {
	int seatId = 0, place = 0;
	int64_t gain = 0;
	int evtId = 0;
};

// "rulaishenzhang_burst"
struct PalmBurst {
	List<int> fishIds;
	int seatId = 0;
	int64_t gain = 0;
	int weaponId = 0;
	List<int64_t> coins;
};

// "drop_mini_card"
struct CardDropped {
	int seatId = 0;
	Vec2 at;
	int fishId = 0;
	bool isRecovery = true;
};

// "xiao_gei_mu_draw"
struct CardDrawn {
	int isEnd = 0, seatId = 0, loc = 0;
	int64_t win = 0, totalWin = 0;
	int reward = 0;
};

// "lvup_old"
struct LevelReached {
	int32_t level = 0, coins = 0, diamonds = 0;
	Json items;
};

// "big_monster_update_hp"
struct BigMonsterHurt {
	int fishId = 0;
	int64_t userId = 0, lost = 0, left = 0;
	List<Obj<MsgCommonItem>> items;
};
}

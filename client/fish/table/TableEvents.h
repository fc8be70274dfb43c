#pragma once

#include "DieReason.h"
#include "MsgGiftItem.h"
#include "PlayerEvents.h"
#include "ReadArgs.h"
#include "TableMessages.h"

namespace Rivu {
// Reads the seat alone, with which most of these events begin.
struct SeatEvent {
	int seatId = 0;
};

// "catch_success", "big_monster_drop", "inner_laser_hit_fish"
struct FishCaught {
	DieReason::Type reason = DieReason::CATCH;
	int seatId = 0, bulletId = 0, fishId = 0;
	List<Obj<MsgCommonItem>> items = {};
	int weaponId = 0;
	// Whether the reward flies to the seat, or to the counter of a show.
	bool isRecovery = true;
};

// "catch_boss"
struct BossCaught {
	DieReason::Type reason = DieReason::CATCH;
	int seatId = 0, bulletId = 0, fishId = 0;
	List<Obj<MsgCommonItem>> items = {};
	int weaponId = 0;
	// The number of rounds of the boss's show.
	int rounds = 0;
	int64_t gain = 0;
	// The gain comes in a ball, without a show.
	bool isCarrierBall = false;
	// The round in which the boss awakes.
	int awakeRound = 0;
	// How many rounds there are at the most.
	int maxRounds = 0;
};

// The common first arguments of all events about a caught fish.
struct FishTaken {
	DieReason::Type reason = DieReason::CATCH;
	int seatId = 0, bulletId = 0, fishId = 0;
};

// "inner_skill_explode_fish"
struct FishExploded {
	DieReason::Type reason = DieReason::CATCH;
	int seatId = 0, bulletId = 0, fishId = 0;
	int64_t coins = 0;
	// Seconds until the fish bursts.
	float delay = 0;
	int weaponId = 0;
	// Whether the coins fly to the seat, or to the counter of a show.
	bool isRecovery = true;
	// The boss whose show has caught the fish, 0 for none.
	int bossId = 0;
};

// "player_fire"
struct PlayerFired {
	int64_t userId = 0;
};

// "weapon_changed"
struct SkinChanged {
	int seatId = 0, skinId = 0;
};

// "weapon_changed_view": the player has changed the skin, at a table or elsewhere.
struct OwnSkinChanged {
	int64_t userId = 0;
	int skinId = 0;
};

// "multiple_changed"
struct MultipleChanged {
	int seatId = 0, multiple = 0;
	// The selected cannon is still locked: it is only on display.
	bool isPreview = false;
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

// "evt_lottery_tip": another player's draw.
struct OthersDraw {
	int seatId = 0, grade = 0;
	// The key of the prize in its grade.
	Text prize;
};

// "table_smile"
struct EmoteThrown {
	int fromSeat = 0, toSeat = 0, expressionId = 0;
};

// "weapon_upgrade"
struct CannonUpgraded {
	int seatId = 0, weaponId = 0;
	// The upgrade's reward in coins.
	int64_t coins = 0;
};

// "inner_fish_in_screen", "inner_fish_out_screen"
struct FishSeen {
	int fishId = 0, fishResId = 0;
};

// "inner_bullet_hit_fish"
struct BulletHit {
	int seatId = 0, bulletId = 0, fishId = 0;
	Vec2 dir = {};
};

// "fish_new"
struct FishBorn {
	int fishId = 0, fishResId = 0;
	bool isLastWave = false;
	int pathId = 0;
};

// "special_fish_coming"
struct SpecialFishComing {
	int fishId = 0, fishResId = 0;
};

// "fish_die"
struct FishGone {
	int fishId = 0, fishResId = 0;
	DieReason::Type reason = DieReason::CATCH;
};

// "set_lock_stat", "set_fury_stat"
struct SkillSwitched {
	int seatId = 0;
	bool isOn = false, isPaidInDiamonds = false;
};

// "skill_summon"
struct FishSummoned {
	int seatId = 0;
	Text groupId;
	bool isPaidInDiamonds = false;
};

// "evt_freeze"
struct TableFrozen {
	int seatId = 0;
	// On the server's clock.
	double freezeTime = 0;
	bool isPaidInDiamonds = false;
};

// "evt_unfreeze"
struct TableUnfrozen {
	// Both on the server's clock.
	double freezeTime = 0, releaseTime = 0;
};

// "battery_lock_fish"
struct TargetLocked {
	int seatId = 0, fishId = 0;
};

// "auto_lock_fish"
struct TargetChosen {
	int fishId = 0, seatId = 0;
};

// "rotate_battery"
struct CannonTurned {
	int64_t userId = 0;
	// The aim on the screen.
	Vec2 aim;
};

// "fire_allow"
struct FireAllowed {
	int seatId = 0;
	bool isAllowed = true;
};

// "laser_begin"
struct LaserReady {
	int seatId = 0, skillId = 0;
};

// "laser_fire"
struct LaserFired {
	int seatId = 0;
	// The aim on the screen.
	Vec2 aim;
	// 0 for the lasers of other seats.
	int skillId = 0;
};

// "laser_end"
struct LaserEnded {
	int seatId = 0;
	int64_t gain = 0;
};

// "EVT_ROBOT_LASER_HIT_FISH"
struct RobotLaserHit {
	int skillId = 0, fishId = 0, seatId = 0;
};

// "nbomb_begin"
struct NbombReady {
	int seatId = 0, skillId = 0, reason = 0;
	bool isPaidInDiamonds = false;
};

// "nbomb_fire"
struct NbombFired {
	int seatId = 0;
	// The aim as a part of the table's size.
	Vec2 aim;
};

// "nbomb_explode", "hammer_burst"
struct WeaponBurst {
	int seatId = 0;
	int64_t gain = 0;
	int evtId = 0;
};

// "drill_fire"
struct DrillFired {
	int seatId = 0;
	// The aim on the screen.
	Vec2 aim;
	int drillFishId = 0;
};

// "drill_hit"
struct FishDrilled {
	int fishId = 0;
	// 1 for a catch, as the server writes it.
	int isCaught = 0;
};

// "drill_over", "drill_refused"
struct DrillSpent {
	int seatId = 0, drillFishId = 0;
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
	int seatId = 0;
	// The quarter of the table to which the crab jumps next. 0 after the last burst.
	int nextQuarter = 0;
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

// "boss_catch_round"
struct BossRound {
	int fishId = 0, round = 0;
	// The gain of all rounds so far.
	int64_t gain = 0;
};

// "boss_end"
struct BossShowOver {
	int fishId = 0, fishResId = 0;
};

// "fake_gold": coins that fly to the counter of a boss's show.
struct CoinsCounted {
	int64_t coins = 0;
	int bossId = 0;
};

// "god_of_wealth_up"
struct GodOfWealthGrown {
	int level = 0, value = 0, maxValue = 0;
};

// "EVT_DROP_IN_GAME": rewards that appear at a point of the screen and fly to the player.
struct RewardDropped {
	List<Obj<MsgCommonItem>> items = {};
	Vec2 at = {};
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
	// 1 when this draw ends the game.
	int isEnd = 0;
	int seatId = 0;
	// The place of the coin or chest that was opened.
	int loc = 0;
	int64_t win = 0, totalWin = 0;
	// What was in it: a kind of coin, or the prize before it was multiplied.
	int reward = 0;
};

// "lvup_old"
struct LevelReached {
	int32_t level = 0, coins = 0, diamonds = 0;
	// {"3101": 2}: the counts by item id. Scripts raise this event, too.
	Json items;
};

// "big_monster_update_hp"
struct BigMonsterHurt {
	int fishId = 0;
	int64_t userId = 0, lost = 0, left = 0;
	List<Obj<MsgCommonItem>> items = {};
};
}

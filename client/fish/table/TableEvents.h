#pragma once

#include "DieReason.h"
#include "TableMessages.h"
#include "client/core/Raise.h"
#include "client/messages/paid/MsgCommonItem.h"
#include "client/messages/paid/MsgGiftItem.h"
#include "client/player/PlayerEvents.h"

namespace Rivu {
// What the table's players catch, and what it brings.

struct FishCaught {
	using Values = FishCaught;
	static constexpr const char *EVENT = "catch_success";
	DieReason::Type reason = DieReason::CATCH;
	int seatId = 0, bulletId = 0, fishId = 0;
	SharedList<Obj<MsgCommonItem>> items = {};
	int weaponId = 0;
	// Whether the reward flies to the seat, or to the counter of a show.
	bool isRecovery = true;
};

// A drill has caught a fish.
struct CaughtByDrill : FishCaught {
	static constexpr const char *EVENT = "inner_laser_hit_fish";
};

// A hit on the Sea Beast, which lives on, has brought a reward.
struct BeastPaid : FishCaught {
	static constexpr const char *EVENT = "big_monster_drop";
};

struct FishExploded {
	static constexpr const char *EVENT = "inner_skill_explode_fish";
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

struct BossCaught {
	static constexpr const char *EVENT = "catch_boss";
	DieReason::Type reason = DieReason::CATCH;
	int seatId = 0, bulletId = 0, fishId = 0;
	SharedList<Obj<MsgCommonItem>> items = {};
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

struct BossRound {
	static constexpr const char *EVENT = "boss_catch_round";
	int fishId = 0, round = 0;
	// The gain of all rounds so far.
	int64_t gain = 0;
};

struct BossShowOver {
	static constexpr const char *EVENT = "boss_end";
	int fishId = 0, fishResId = 0;
};

// Coins that fly to the counter of a boss's show.
struct CoinsCounted {
	static constexpr const char *EVENT = "fake_gold";
	int64_t coins = 0;
	int bossId = 0;
};

// Rewards that appear at a point of the screen and fly to the player.
struct RewardDropped {
	static constexpr const char *EVENT = "EVT_DROP_IN_GAME";
	SharedList<Obj<MsgCommonItem>> items = {};
	Vec2 at = {};
};

struct CardDropped {
	static constexpr const char *EVENT = "drop_mini_card";
	int seatId = 0;
	Vec2 at{};
	int fishId = 0;
	bool isRecovery = true;
};

// Fish that come and go.

struct SpecialFishComing {
	static constexpr const char *EVENT = "special_fish_coming";
	int fishId = 0, fishResId = 0;
};

struct FishBorn {
	static constexpr const char *EVENT = "fish_new";
	int fishId = 0, fishResId = 0;
	bool isLastWave = false;
	int pathId = 0;
};

struct FishEntered {
	static constexpr const char *EVENT = "inner_fish_in_screen";
	int fishId = 0, fishResId = 0;
};

// A fish has left the screen. It may come back, unlike a FishGone.
struct FishLeft {
	static constexpr const char *EVENT = "inner_fish_out_screen";
	int fishId = 0, fishResId = 0;
};

struct FishGone {
	static constexpr const char *EVENT = "fish_die";
	int fishId = 0, fishResId = 0;
	DieReason::Type reason = DieReason::CATCH;
};

// The players, their cannons and their shots.

struct PlayerFired {
	static constexpr const char *EVENT = "player_fire";
	int64_t userId = 0;
};

struct BulletHit {
	static constexpr const char *EVENT = "inner_bullet_hit_fish";
	int seatId = 0, bulletId = 0, fishId = 0;
	Vec2 dir = {};
};

struct CannonTurned {
	static constexpr const char *EVENT = "rotate_battery";
	int64_t userId = 0;
	// The aim on the screen.
	Vec2 aim;
};

struct MultipleChanged {
	static constexpr const char *EVENT = "multiple_changed";
	int seatId = 0, multiple = 0;
	// The selected cannon is still locked: it is only on display.
	bool isPreview = false;
};

struct CannonUpgraded {
	static constexpr const char *EVENT = "weapon_upgrade";
	int seatId = 0, weaponId = 0;
	// The upgrade's reward in coins.
	int64_t coins = 0;
};

struct SkinChanged {
	static constexpr const char *EVENT = "weapon_changed";
	int seatId = 0, skinId = 0;
};

// The player has changed the skin, at a table or elsewhere.
struct OwnSkinChanged {
	static constexpr const char *EVENT = "weapon_changed_view";
	int64_t userId = 0;
	int skinId = 0;
};

struct WingsChanged {
	static constexpr const char *EVENT = "wing_dress";
	int64_t userId = 0;
	// 0 for none.
	int wingId = 0;
};

struct EmoteThrown {
	static constexpr const char *EVENT = "table_smile";
	int fromSeat = 0, toSeat = 0, expressionId = 0;
};

// Skills of the players.

struct SkillSwitched {
	using Values = SkillSwitched;
	int seatId = 0;
	bool isOn = false, isPaidInDiamonds = false;
};

struct LockSwitched : SkillSwitched {
	static constexpr const char *EVENT = "set_lock_stat";
};

struct FurySwitched : SkillSwitched {
	static constexpr const char *EVENT = "set_fury_stat";
};

struct TargetLocked {
	static constexpr const char *EVENT = "battery_lock_fish";
	int seatId = 0, fishId = 0;
};

struct TargetChosen {
	static constexpr const char *EVENT = "auto_lock_fish";
	int fishId = 0, seatId = 0;
};

struct FishSummoned {
	static constexpr const char *EVENT = "skill_summon";
	int seatId = 0;
	Text groupId;
	bool isPaidInDiamonds = false;
};

struct TableFrozen {
	static constexpr const char *EVENT = "evt_freeze";
	int seatId = 0;
	// On the server's clock.
	double freezeTime = 0;
	bool isPaidInDiamonds = false;
};

struct TableUnfrozen {
	static constexpr const char *EVENT = "evt_unfreeze";
	// When the table froze and was released, on the server's clock.
	double freezeTime = 0, releaseTime = 0;
};

struct FireAllowed {
	static constexpr const char *EVENT = "fire_allow";
	int seatId = 0;
	bool isAllowed = true;
};

// The panel with a neighbour's win has made room: his cannon tells it.
struct WinHidden {
	static constexpr const char *EVENT = "win_hidden";
	int seatId = 0;
	int64_t coins = 0;
};
}

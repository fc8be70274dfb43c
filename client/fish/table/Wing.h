#pragma once

#include "client/core/GameRules.h"
#include "client/core/ItemId.h"
#include "client/core/PerPlayer.h"
#include "engine/scene/Component.h"

namespace Rivu {
struct GameData;

// Wings on the server's list.
struct WingInfo {
	int wingId = 0;
	// Unix time in seconds; 0 for wings that the player does not own. Windows show Wing::GetLeftTime.
	int64_t expireTime = 0;
};

// The player's wings, and what they do.
struct Wing : Shared {
	static constexpr int maxWingId = ItemId::LAST_WING;
	// The time between two shots with the wings of wind.
	static constexpr float FAST_INTERVAL_SECONDS = 0.166f;
	static constexpr float BULLET_SPEED_BONUS = 1.25f;

	static void Apply(const GameData &msg);
	// 0 takes the wings off.
	static void Equip(int wingId) { dressedWingId = wingId; }
	static void InitWingsInfo(const std::map<int, int64_t> &info) { wingsInfo = info; }
	// Seconds left. Only wings on the server's list count.
	static int64_t GetLeftTime(int wingId);
	// All wings on the server's list, in its order.
	static std::vector<WingInfo> ListedWings();
	static bool InEffect(int wingId) { return GetLeftTime(wingId) > 0; }

	// Effects of owned wings, equipped or not. Auto lock is available to all players.
	static bool prolong() { return InEffect(ItemId::WING_TIME); }
	static bool speedUp() { return InEffect(ItemId::WING_WIND); }
	static bool furyUp() { return InEffect(ItemId::WING_FIRE); }
	static bool autoLock() { return true; }
	// The duration of a skill, including the wings' bonus.
	static float Prolonged(float seconds) { return seconds + (prolong() ? GameRules::EXTRA_SECONDS_WITH_WINGS : 0); }
	// Seconds between two shots, including the wings' bonus.
	static float ShotInterval(float seconds) { return speedUp() ? FAST_INTERVAL_SECONDS : seconds; }
	// The speed of a bullet, including the wings' bonus.
	static float BulletSpeed(float speed) { return speedUp() ? speed * BULLET_SPEED_BONUS : speed; }

	// How large the wings are drawn in windows.
	static float GetWingScale(int wingId);

	// 0 for none.
	static inline PerPlayer<int, Wing> dressedWingId = 0;
	// When each of the player's wings expires: Unix times in seconds, by wing id.
	static inline PerPlayer<std::map<int, int64_t>, Wing> wingsInfo;
};
}

// The player's wings: those that he owns for a time or for ever, and the one that he wears.
#pragma once

#include "Component.h"
#include "GameRules.h"
#include "ItemId.h"
#include "PerPlayer.h"

namespace Rivu {
struct WingInfo {
	int wingId = 0;
	// In seconds since 1970; 0 for one that he does not own.
	int64_t expireTime = 0;
};

struct Wing : Shared {
	static constexpr int maxWingId = ItemId::LAST_WING;

	// When each of them ends, in seconds since 1970.
	static void InitWingsInfo(const std::map<int32_t, int64_t> &info) { wingsInfo = info; }
	// Only wings that the server lets windows show count.
	static int64_t GetLeftTime(int wingId);
	// Those, in the server's order.
	static std::vector<WingInfo> Wings();
	static bool InEffect(int wingId) { return GetLeftTime(wingId) > 0; }

	// What some of them do at the table, worn or not. Everybody has the auto lock.
	static bool prolong() { return InEffect(ItemId::WING_TIME); }
	static bool speedUp() { return InEffect(ItemId::WING_WIND); }
	static bool furyUp() { return InEffect(ItemId::WING_FIRE); }
	static bool autoLock() { return true; }
	// How long a skill lasts that has so many seconds without them.
	static float Prolonged(float seconds) { return seconds + (prolong() ? GameRules::WITH_WINGS : 0); }
	// Seconds between two shots of a cannon that takes so many by itself.
	static float Interval(float usual) { return speedUp() ? 0.166f : usual; }

	static float BulletSpeed(float usual) { return speedUp() ? usual * 1.25f : usual; }

	static float GetWingScale(int wingId);

	// None for 0.
	static inline PerPlayer<int> dressedWingId = 0;
	static inline PerPlayer<std::map<int32_t, int64_t>> wingsInfo;
};

// A word over the own seat.
struct WingTip : Shared {
	enum Types { speedUp, proLong, autoLock, furyUp };

	// What a wing has just done, when there is nothing more important to tell.
	static void Show(Types type);
	// The key of a text that is part of a show, which places it.
	static Ref<Node> Show(const Text &str);
};
}

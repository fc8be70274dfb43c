#pragma once

#include "HuntSharkMessages.h"
#include "PerPlayer.h"
#include "PlayerMessages.h"

namespace Rivu {
// The hunt for the great shark, as the server last told it.
struct ActivityHuntShark : Shared {
	// A place among the best single hits, with what it brings.
	struct HurtItem {
		int32_t rank = 0;
		Text itemIcon;
		int64_t itemCount = 0;
		Text userName;
		int64_t score = 0;
		bool isMe = false;
	};

	// Torpedoes are an item like others. Raises "update_new_year_data" when their number has changed.
	static void ChangeData(const PlayerChange &msg);
	// At a table, too.
	static void AskForState();
	static void Take(const HeroRankData::ResClass &res);
	static int PlacesToday() { return int(hurtItems.size()); }
	static int Heroes() { return int(heros.size()); }
	static int HeroPrizes() { return int(heroItems.size()); }

	static inline PerPlayer<int32_t> can_get_bfirecracker = 0;
	static inline PerPlayer<bool> isReceived = false;
	static inline PerPlayer<int64_t> torpedo = 0, fullHp = 0, currHp = 0;
	static inline PerPlayer<Map<Text, int32_t>> vipPrivilege, fishDrop;

	// The server's day, the player's best hit, and his place by it.
	static inline PerPlayer<int32_t> month = 0, day = 0, rank = 0;
	static inline PerPlayer<int64_t> maxHurt = 0;
	static inline PerPlayer<std::vector<HurtItem>> hurtItems, yesterday;

	// By all hits together.
	static inline PerPlayer<int32_t> myRank = 0;
	static inline PerPlayer<int64_t> myScore = 0;
	static inline PerPlayer<std::vector<SeckillingRank::RankDataClass>> heros;
	static inline PerPlayer<std::vector<SeckillingRank::RankRewardClass>> heroItems;

	// When the hunt is, and how many torpedoes are on their way: 1 or 10.
	static inline PerPlayer<Text> date;
	static inline PerPlayer<int32_t> hitCount = 0;
};
}

#pragma once

#include "HuntSharkMessages.h"
#include "client/core/PerPlayer.h"
#include "client/messages/PlayerMessages.h"

namespace Rivu {
struct SharkHit {
	static constexpr const char *EVENT = "run_beast_action";
	Obj<WrappedValue<Rewards>> rewards;
	int64_t damage = 0;
	// A relic may have added to the rewards.
	Obj<WrappedValue<MsgArtifactAddition>> relic = {};
};

// The player's torpedoes, and the shark.
struct HuntStatus {
	// The torpedoes that can be collected.
	int can_get_bfirecracker = 0;
	// Whether the player has collected them today.
	bool isReceived = false;
	int64_t torpedo = 0;
	// The shark's life points at first, and those that are left.
	int64_t fullHp = 0, currHp = 0;
};

// A row of the ranking by the hardest hit, with its reward.
struct HurtItem {
	// The last row stands for several ranks.
	int rank = 0, lastRank = 0;
	Text itemIcon;
	int64_t itemCount = 0;
	Text userName;
	int64_t score = 0;
	bool isMe = false;
};

// The ranking by the hardest hit of the day.
struct SharkHitRanking {
	// The server's date.
	int month = 0, day = 0;
	// The player's best hit, and the rank that it has brought.
	int64_t maxHurt = 0;
	int rank = 0;
	// Today's rows, and yesterday's.
	std::vector<HurtItem> hurtItems, yesterday;
};

// The ranking by the total damage.
struct SharkDamageRanking {
	int myRank = 0;
	int64_t myScore = 0;
	// The best hunters.
	std::vector<SeckillingRank::RankDataClass> heros;
	// The rewards of the ranks.
	std::vector<SeckillingRank::RankRewardClass> heroItems;
};

// The shark hunt, as the server last sent it.
struct ActivityHuntShark : Shared {
	// Reads the number of torpedoes from an item update. Triggers "update_new_year_data" when it has changed.
	static void ChangeData(const PlayerChange &msg);
	static void Apply(const NewYearBattle &msg);
	static void Apply(const SeckillingRank &msg);
	static void Apply(const HeroRankData::ResClass &res);
	// The period comes with the list of activities.
	static void ApplyPeriod(const Json &info);
	// The player fires 1 or 10 torpedoes.
	static void MarkFired(int torpedoes) { hitCount = torpedoes; }

	// For the checks in sandbox/messages.
	static int HitRankingSize() { return int(hitRanking.hurtItems.size()); }
	static int DamageRankingSize() { return int(damageRanking.heros.size()); }
	static int DamageRewardCount() { return int(damageRanking.heroItems.size()); }

	static inline PerPlayer<HuntStatus, ActivityHuntShark> state;
	static inline PerPlayer<SharkHitRanking, ActivityHuntShark> hitRanking;
	static inline PerPlayer<SharkDamageRanking, ActivityHuntShark> damageRanking;

	// The period of the hunt.
	static inline PerPlayer<Text, ActivityHuntShark> date;
	// The torpedoes in flight: 1 or 10.
	static inline PerPlayer<int, ActivityHuntShark> hitCount = 0;
};
}

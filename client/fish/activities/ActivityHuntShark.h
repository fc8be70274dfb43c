#pragma once

#include "HuntSharkMessages.h"
#include "PerPlayer.h"
#include "PlayerMessages.h"
#include "WrappedValue.h"

namespace Rivu {
// "run_beast_action"
struct SharkHit {
	Obj<WrappedValue<Rewards>> rewards;
	int64_t damage = 0;
	// A relic may have added to the rewards.
	Obj<WrappedValue<MsgArtifactAddition>> relic = {};
};

// The shark hunt, as the server last sent it.
struct ActivityHuntShark : Shared {
	// A rank in the ranking by single hit, with its prize.
	struct HurtItem {
		int32_t rank = 0;
		Text itemIcon;
		int64_t itemCount = 0;
		Text userName;
		int64_t score = 0;
		bool isMe = false;
	};

	// Reads the number of torpedoes from an item update. Triggers "update_new_year_data" when it has changed.
	static void ChangeData(const PlayerChange &msg);
	// Asks the server for the state of the hunt, in the lobby or at a table.
	static void RequestState();
	static void Apply(const NewYearBattle &msg);
	static void Apply(const SeckillingRank &msg);
	static void Apply(const HeroRankData::ResClass &res);
	// The player fires 1 or 10 torpedoes.
	static void MarkFired(int32_t torpedoes) { hitCount = torpedoes; }
	static void SetPeriod(const Text &dates) { date = dates; }

	// For the checks in sandbox/messages.
	static int HitRankingSize() { return int(hurtItems.size()); }
	static int DamageRankingSize() { return int(heros.size()); }
	static int DamagePrizeCount() { return int(heroItems.size()); }

	// The torpedoes that can be collected.
	static inline PerPlayer<int32_t> can_get_bfirecracker = 0;
	// Whether the player has collected them today.
	static inline PerPlayer<bool> isReceived = false;
	// The player's torpedoes.
	static inline PerPlayer<int64_t> torpedo = 0;
	// The shark's life points at first.
	static inline PerPlayer<int64_t> fullHp = 0;
	// The life points that are left.
	static inline PerPlayer<int64_t> currHp = 0;

	// The server's date.
	static inline PerPlayer<int32_t> month = 0, day = 0;
	// The player's best hit.
	static inline PerPlayer<int64_t> maxHurt = 0;
	// The player's rank by that hit.
	static inline PerPlayer<int32_t> rank = 0;
	// Today's ranking by single hit.
	static inline PerPlayer<std::vector<HurtItem>> hurtItems;
	// Yesterday's ranking.
	static inline PerPlayer<std::vector<HurtItem>> yesterday;

	// The player's rank and damage in the ranking by total damage, then all its ranks and their prizes.
	static inline PerPlayer<int32_t> myRank = 0;
	static inline PerPlayer<int64_t> myScore = 0;
	static inline PerPlayer<std::vector<SeckillingRank::RankDataClass>> heros;
	static inline PerPlayer<std::vector<SeckillingRank::RankRewardClass>> heroItems;

	// The period of the hunt.
	static inline PerPlayer<Text> date;
	// The torpedoes in flight: 1 or 10.
	static inline PerPlayer<int32_t> hitCount = 0;
};
}

// The Sea Beast's state. Servers call the beast Nian, their messages also BigMonster, and as a fish it has the kind 1601.
#pragma once

#include "client/core/PerPlayer.h"
#include "client/core/TimeLeft.h"
#include "client/messages/SeaBeastMessages.h"
#include "client/messages/paid/MsgCommonItem.h"
#include "client/messages/paid/MsgGiftItem.h"
#include "engine/scene/Node.h"

namespace Rivu {
// The beast's visit to this table.
struct BeastHunt {
	enum Phase : int { NONE, READY, HUNTED };
	// The beast is dead when it has lost all of its lives.
	static constexpr int LIVES = 3;

	// The life points of a beast that nobody has hit.
	int64_t TotalHp() const { return HpAfter(-1); }
	// Those of the lives after that one, from 0.
	int64_t HpAfter(int life) const;
	// How many of its lives are gone.
	int LostLives() const;

	// Above 0 once the server has announced a visit at this table.
	int bigNianOpen = 0;
	Phase bigNianStat = NONE;
	// Until the end of the current phase.
	TimeLeft bigNianLeftTs;
	// The number of the visit, for the reward's request.
	Text bigNianVersion;
	// The life points that are left.
	int64_t bigNianHp = 0;
	// The life points of each of its lives.
	SharedList<int64_t> stageHpInfo;
	// The coins that the player has won from the beast.
	int64_t ownCoins = 0;
};

// The player's reward for the last hunt.
struct OwnHuntReward {
	// The coins for the player's rank, and for the last blow.
	int64_t coins = 0;
	bool isClaimed = false;
	// Shows the claimed reward. Without one, the reward window does.
	Ref<Node> view;
};

// The beast's state, its life, and its hunters. The rewards for each rank are in GameConfig::nianRewards().
struct NianMonster : Shared {
	static void Apply(const BigMonsterTableInfo &msg);
	static void Apply(const BigMonsterInfo &msg);
	static void Apply(const BigMonsterRankInfo &msg);
	// The beast will come soon. Its state changes only with MarkReady, after the listeners have been told.
	static void Apply(const BigMonsterReady &msg);
	static void MarkReady() { hunt.bigNianStat = BeastHunt::READY; }
	static void Apply(const BigMonsterStart &msg);
	static void Apply(const BigMonsterCoHp &msg) { LowerLife(msg.currentHp); }
	// Somebody has hit the beast, or an ordinary boss.
	static void Apply(const BigMonsterLoseHp &msg);
	static void Apply(const BigMonsterEnd &msg);
	// Forgets the beast when the player comes to another table.
	static void Destory();

	static bool IsComing() { return hunt.bigNianStat == BeastHunt::READY; }
	static bool IsHunted() { return hunt.bigNianStat == BeastHunt::HUNTED; }
	// Whether the beast is coming or being hunted.
	static bool IsVisiting() { return hunt.bigNianStat > BeastHunt::NONE; }

	// The season's dates as the player reads them, out of seconds since 1970; empty when the server has not told both.
	static Text FormatSeason(const Text &startDate, const Text &endDate);
	// When the beast comes next, like 18:30; empty when the server has not told it.
	static Text FormatNextTime();

	// Whether the reward for the player's rank in the last hunt has been claimed.
	static bool IsClaimed();
	// `view` shows the reward. Without one, the reward window does.
	static void MarkClaimed(Ref<Node> view);
	// The node that shows the claimed reward, if this is what was paid.
	static Ref<Node> FindRewardView(const Rewards &paid);

	static inline PerPlayer<BeastHunt, NianMonster> hunt;

	// The next visit, in seconds since 1970.
	static inline PerPlayer<Text, NianMonster> nextTime;
	// The season, as the player reads it.
	static inline PerPlayer<Text, NianMonster> openTime;
	// The season's days, like 20261231.
	static inline PerPlayer<SharedList<Text>, NianMonster> openDateList;
	// The rankings of the requested day by the time of the hunt, in seconds since 1970.
	static inline PerPlayer<std::map<Text, Obj<BeastRanking>>, NianMonster> bigMonsterRanks;
	// The times of these hunts, the earliest first.
	static SharedList<Text> ransKeyList();

private:
	// Life only falls, even when messages arrive out of order.
	static void LowerLife(int64_t left) { hunt.bigNianHp = std::min(hunt.bigNianHp, left); }

	static inline PerPlayer<OwnHuntReward> ownReward;
};
}

// Fish, and the shows after a boss is caught.
#pragma once

#include "Table.h"
#include "client/core/SkillId.h"

namespace Rivu::Config {
// A kind of fish. FishKind has names for those that the code itself knows.
struct Fish : Shared {
	enum Type : int { SMALL = 1, MIDDLE, BONUS, SPECIAL, BOSS };
	enum Show : int { NONE, SHOW, SHOW_WITH_CARDS };

	int fishResId = 0;
	Text fishName;
	Type fishType = SMALL;
	// Shots that choose their fish prefer a higher score.
	int score = 0;
	// The higher, the more coins fly when the fish is caught.
	float fishValue = 0;
	// Codes of the effects that show the coins of a catch, see GameEffectDrop.cpp.
	SharedList<int> moneyEffect;
	// Codes of the effects on a caught fish, see GameEffectFish.cpp.
	SharedList<int> dieEffect;
	// Possible payouts, as multiples of the shot's cost; the first is the basic one.
	SharedList<int> scoreMultiples;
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
	SkillId::Id weapon = SkillId::NONE;

	void Read(const RowReader &in);
};

inline Table fishes{"ct_fish", &Fish::fishResId};
inline Obj<Fish> GetFish(int fishResId) { return fishes.Get(fishResId); }
inline bool IsBoss(int fishResId) { return fishes.Get(fishResId, &Fish::fishType) == Fish::BOSS; }
inline bool IsSmallFish(int fishResId) { return fishes.Get(fishResId, &Fish::fishType) <= Fish::MIDDLE; }
inline float GetFishPriority(int fishResId) { return fishes.Get(fishResId, &Fish::priority); }

// The show after a boss is caught: its seconds and its templates.
struct ConfigBossEffect : Shared {
	int fishId = 0;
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
inline Obj<ConfigBossEffect> GetConfigBossEffect(int kind) { return configBossEffectDic.Get(kind); }
}

#pragma once

#include "Map.h"
#include "Cooldown.h"
#include "GameRules.h"
#include "PerPlayer.h"
#include "Shared.h"
#include "Texts.h"

namespace Rivu {
// The cannon skins of the player.
struct Weapon : Shared {
	// How far a rare one is; 0 for one that is as it came, or that he does not have.
	static int32_t GetRareLevel(int32_t gunId) { return rareGunDict.Get(std::to_string(gunId)); }

	// Those that he may use, from the lowest number on, and the one that he does.
	static inline PerPlayer<List<int32_t>> _unLockList;
	static inline PerPlayer<int> gunCrgId = 1;
	// The ones to choose from: his own first.
	static inline PerPlayer<List<int32_t>> ShowGunList;
	// Rare ones, and how far they are, by their numbers as texts.
	static inline PerPlayer<List<int32_t>> rareGunLists;
	static inline PerPlayer<Map<Text, int32_t>> rareGunDict;
	// The lobby explains the forge once.
	static inline PerPlayer<bool> isShowForgeGuide = false;

	// From here on cannons are forged.
	static constexpr int32_t FIRST_FORGED = GameRules::FIRST_FORGED;
	// Whether the bag holds the crystals for the next one.
	static bool HasCrystals();

	// Sets the own cannon so strong, from now on. One that he has yet to unlock is only looked at.
	static void Choose(int weaponId);
	// What he fires with when that one becomes his best: a better cannon does not raise his bet unasked.
	static int AfterUpgrade(int weaponId);
	// Answers to what he has chosen before may still come.
	static inline PerPlayer<Cooldown> choosing;
	// He has just come to this one; if it is locked, he looks at it.
	static inline PerPlayer<Cooldown> looking;
	static void Look();
};

// Special weapons stand outside the ladder.
struct WeaponId {
	enum { LASER1 = 2201, LASER2, LASER3, LASER4, NBOMB, SUPPERNBOMB };
};
}

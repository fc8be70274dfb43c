#pragma once

#include "client/core/CannonLevel.h"
#include "client/core/Cooldown.h"
#include "client/core/PerPlayer.h"
#include "engine/core/Map.h"
#include "engine/core/Shared.h"
#include "engine/core/Texts.h"

namespace Rivu {
struct GameData;
struct PlayerInfo;

// The player's cannon skins and weapon selection.
struct Weapon : Shared {
	static void Apply(const GameData &msg);
	// The upgrade level of a rare cannon; 0 without an upgrade, or if the player does not own it.
	static int RareLevel(int skinId) { return rareGunDict.Get(std::to_string(skinId)); }
	// The server has upgraded a rare cannon.
	static void MarkRareUpgrade(int skinId) { rareGunDict.Set(std::to_string(skinId), 1); }
	static void EquipSkin(int skinId) { gunCrgId = skinId; }
	// `offered` may hold owned skins, too, or be null while it is not loaded.
	static void SetSkins(const SharedList<int> &owned, const SharedList<int> &offered);
	// The player has reached the cannon with which the forge opens: the lobby will introduce the forge.
	static void AskForForgeGuide() { isShowForgeGuide = true; }
	// True once for each time that the lobby has to introduce the forge.
	static bool TakeForgeGuide() { return std::exchange(isShowForgeGuide.Mutable(), false); }

	// Selects the player's weapon. A locked one is only displayed.
	static void SelectWeapon(int weaponId);
	// Unlocks the player's new cannon at the table, and selects the one to fire with: a stronger cannon must not raise the bet
	// unasked. `selectedByServer` is the cannon with which the server now expects shots.
	static void UnlockNext(PlayerInfo &me, int weaponId, int selectedByServer);
	// Whether the answer to the latest selection is awaited. Answers to earlier ones are ignored until then.
	static bool AwaitsSelection() { return selectionWait.IsRunning(); }

	// A locked weapon stays on display for a moment after the last tap for it.
	static void ExtendPreview();
	static void EndPreview() { preview.End(); }
	static bool IsPreviewRunning() { return preview.IsRunning(); }

	// The player's skins, by ascending id.
	static inline PerPlayer<SharedList<int>, Weapon> _unLockList;
	// The equipped skin.
	static inline PerPlayer<int, Weapon> gunCrgId = 1;
	// All available skins, the player's own first.
	static inline PerPlayer<SharedList<int>, Weapon> ShowGunList;
	// The player's rare skins.
	static inline PerPlayer<SharedList<int>, Weapon> rareGunLists;
	// The upgrade levels of rare skins, by id.
	static inline PerPlayer<Map<Text, int>, Weapon> rareGunDict;
	// The lobby has yet to introduce the forge.
	static inline PerPlayer<bool, Weapon> isShowForgeGuide = false;

private:
	static inline PerPlayer<Cooldown> selectionWait, preview;
};
}

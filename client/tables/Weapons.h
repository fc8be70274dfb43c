// Levels of cannons, their forging, their skins, and wings.
#pragma once

#include "Table.h"
#include "client/core/CannonLevel.h"
#include "client/core/PerPlayer.h"

namespace Rivu::Config {
// A level of the cannon. Its id counts the levels, from 2101 on.
struct Weapon : Shared {
	int32_t weaponId = 0;
	// Coins per shot.
	int32_t weaponCost = 0;
	int32_t multiple = 0;
	// Seconds between two shots.
	float cooldown = 0;
	int32_t bulletSpeed = 0;
	Text weaponName;
	int32_t addition = 0;

	void Read(const RowReader &in);
};

inline Table weapons{"ct_weapon", &Weapon::weaponId};
inline Obj<Weapon> GetWeapon(int32_t id) { return weapons.Get(id); }
inline int32_t GetWeaponSpeed(int32_t id) { return weapons.Get(id, &Weapon::bulletSpeed); }
inline int32_t GetWeaponCost(int32_t id) { return weapons.Get(id, &Weapon::weaponCost); }
inline int32_t GetWeaponAddition(int32_t id) { return weapons.Get(id, &Weapon::addition); }
Text GetWeaponName(int32_t id);

// The weakest and the strongest cannon that this player can get.
constexpr int32_t minWeaponId = CannonLevel::FIRST;
inline PerPlayer<int32_t, struct ExtendedForge> maxWeaponId = CannonLevel::LAST;

// Where the cannons above CannonLevel::LAST are made. The server opens it to some players.
struct ExtendedForge {
	static void SetOpen(bool isOpen) { maxWeaponId = isOpen ? CannonLevel::LAST_OF_EXTENDED_FORGE : CannonLevel::LAST; }
};

// The next existing cannon, or the same one at the end of the range.
int32_t GetPrevWeaponId(int32_t id);
int32_t GetNextWeaponId(int32_t id);

// What it takes to unlock the next cannon.
struct WeaponUnlock : Shared {
	int32_t weaponId = 0;
	int32_t nextWeaponId = 0;
	// The price of the next cannon, in diamonds.
	int32_t unlockCost = 0;
	// The coins that come with it.
	int32_t unlockAward = 0;

	void Read(const RowReader &in);
};

inline Table weaponUnlocks{"ct_weapon_unlock", &WeaponUnlock::weaponId};
inline Obj<WeaponUnlock> GetWeaponUnlock(int32_t id) { return weaponUnlocks.Get(id); }
// The best cannon to which these diamonds can upgrade the cannon `id`.
int32_t GetBestAffordableCannon(int32_t id, int64_t diamonds);
// The price of an upgrade from cannon `id` to `betterId`.
int64_t GetUpgradeDiamonds(int32_t id, int32_t betterId);

// What the player gets by forging: the game reads the chance and the score multiple here, and the price in Forge.
struct WeaponForge : Shared {
	// The cannon that is forged.
	int32_t weaponId = 0;
	int32_t multiple = 0;
	// The chance that forging succeeds, in percent.
	int32_t rate = 0;
	int32_t scoreMultiple = 0;
	// The same price as in Forge, which nobody reads here.
	int32_t diamond = 0;
	int32_t purple = 0;
	int32_t blue = 0;
	int32_t yellow = 0;
	int32_t red = 0;
	int32_t raw = 0;

	void Read(const RowReader &in);
};

inline Table weaponForges{"ct_weapon_forge", &WeaponForge::weaponId};
inline Obj<WeaponForge> GetWeaponForge(int32_t id) { return weaponForges.Get(id); }

// What the player pays to forge the next cannon from the current one.
struct Forge : Shared {
	int32_t current_weapon = 0;
	int32_t weapon_unlock = 0;
	int32_t weapon_lvl = 0;
	int32_t diamond = 0;
	int32_t purplecrystal = 0;
	int32_t bluecrystal = 0;
	int32_t yellowcrystal = 0;
	int32_t redcrystal = 0;
	// Stays 0: the table has no such price, and only scripts read it.
	int32_t rawcrystal = 0;
	// The raw crystals with which forging is sure to succeed.
	int32_t eldstone = 0;
	int32_t score_multiple = 0;

	void Read(const RowReader &in);
};

inline Table forges{"ct_weapon_upgrade", &Forge::current_weapon};
inline Obj<Forge> GetForge(int32_t weaponId) { return forges.Get(weaponId); }

// A skin: the looks, sounds and bullets of a cannon.
struct Paotai : Shared {
	int32_t crg_id = 0;
	Text weapon_icon;
	// Keys of texts, "null" for none.
	Text weapon_key;
	Text weapon2_key;
	// The item that unlocks the skin.
	int32_t item_id = 0;
	int32_t time_limit = 0;
	Text name;
	Text obtain;
	Text fire_audio;
	Text fury_audio;
	Text fire_bullet;
	Text fury_bullet;
	Text fire_bullet_node;
	Text fury_bullet_node;
	// The colour of its drawn parts.
	Text colour;

	void Read(const RowReader &in);
};

inline Table paotais{"ct_paotai", &Paotai::crg_id};
inline Obj<Paotai> GetPaotai(int32_t id) { return paotais.Get(id); }
// The skin that an item unlocks; 0 for none.
int32_t GetPaotaiId(int32_t itemId);
inline bool CheckPaotai(int32_t itemId) { return GetPaotaiId(itemId); }

// Wings, which are lent by the hour and bring a skill.
struct ConfigWing : Shared {
	int32_t wingId = 0;
	Text wingIcon;
	Text name;
	Text namePicture;
	// Key of a text whose lines end with "|", "null" for none.
	Text skillDescribe;
	int32_t skillSwitch = 0;
	int32_t permanent = 0;
	Text wingPicture;
	Text wingSpine;
	Text obtain;
	float ui_scale = 1;

	void Read(const RowReader &in);
};

inline Table configWingsDic{"ct_wing", &ConfigWing::wingId};
inline Obj<ConfigWing> GetConfigWing(int32_t id) { return configWingsDic.Get(id); }
}

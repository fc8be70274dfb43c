// Levels of cannons, their forging, their skins, and wings.
#pragma once

#include "Table.h"
#include "client/core/CannonLevel.h"
#include "client/core/PerPlayer.h"

namespace Rivu::Config {
// A level of the cannon. Its id counts the levels, from 2101 on.
struct Weapon : Shared {
	int weaponId = 0;
	// Coins per shot.
	int weaponCost = 0;
	int multiple = 0;
	// Seconds between two shots.
	float cooldown = 0;
	int bulletSpeed = 0;
	Text weaponName;
	int addition = 0;

	void Read(const RowReader &in);
};

inline Table weapons{"ct_weapon", &Weapon::weaponId};
inline Obj<Weapon> GetWeapon(int id) { return weapons.Get(id); }
inline int GetWeaponSpeed(int id) { return weapons.Get(id, &Weapon::bulletSpeed); }
inline int GetWeaponCost(int id) { return weapons.Get(id, &Weapon::weaponCost); }
inline int GetWeaponAddition(int id) { return weapons.Get(id, &Weapon::addition); }
Text GetWeaponName(int id);

// The weakest and the strongest cannon that this player can get.
constexpr int minWeaponId = CannonLevel::FIRST;
inline PerPlayer<int, struct ExtendedForge> maxWeaponId = CannonLevel::LAST;

// Where the cannons above CannonLevel::LAST are made. The server opens it to some players.
struct ExtendedForge {
	static void SetOpen(bool isOpen) { maxWeaponId = isOpen ? CannonLevel::LAST_OF_EXTENDED_FORGE : CannonLevel::LAST; }
};

// The next existing cannon, or the same one at the end of the range.
int GetPrevWeaponId(int id);
int GetNextWeaponId(int id);

// What it takes to unlock the next cannon.
struct WeaponUnlock : Shared {
	int weaponId = 0;
	int nextWeaponId = 0;
	// The price of the next cannon, in diamonds.
	int unlockCost = 0;
	// The coins that come with it.
	int unlockAward = 0;

	void Read(const RowReader &in);
};

inline Table weaponUnlocks{"ct_weapon_unlock", &WeaponUnlock::weaponId};
inline Obj<WeaponUnlock> GetWeaponUnlock(int id) { return weaponUnlocks.Get(id); }
// The best cannon to which these diamonds can upgrade the cannon `id`.
int GetBestAffordableCannon(int id, int64_t diamonds);
// The price of an upgrade from cannon `id` to `betterId`.
int64_t GetUpgradeDiamonds(int id, int betterId);

// What the player gets by forging: the game reads the chance and the score multiple here, and the price in Forge.
struct WeaponForge : Shared {
	// The cannon that is forged.
	int weaponId = 0;
	int multiple = 0;
	// The chance that forging succeeds, in percent.
	int rate = 0;
	int scoreMultiple = 0;
	// The same price as in Forge, which nobody reads here.
	int diamond = 0;
	int purple = 0;
	int blue = 0;
	int yellow = 0;
	int red = 0;
	int raw = 0;

	void Read(const RowReader &in);
};

inline Table weaponForges{"ct_weapon_forge", &WeaponForge::weaponId};
inline Obj<WeaponForge> GetWeaponForge(int id) { return weaponForges.Get(id); }

// What the player pays to forge the next cannon from the current one.
struct Forge : Shared {
	int current_weapon = 0;
	int weapon_unlock = 0;
	int weapon_lvl = 0;
	int diamond = 0;
	int purplecrystal = 0;
	int bluecrystal = 0;
	int yellowcrystal = 0;
	int redcrystal = 0;
	// Stays 0: the table has no such price, and only scripts read it.
	int rawcrystal = 0;
	// The raw crystals with which forging is sure to succeed.
	int eldstone = 0;
	int score_multiple = 0;

	void Read(const RowReader &in);
};

inline Table forges{"ct_weapon_upgrade", &Forge::current_weapon};
inline Obj<Forge> GetForge(int weaponId) { return forges.Get(weaponId); }

// A skin: the looks, sounds and bullets of a cannon.
struct Paotai : Shared {
	int crg_id = 0;
	Text weapon_icon;
	// Keys of texts, "null" for none.
	Text weapon_key;
	Text weapon2_key;
	// The item that unlocks the skin.
	int item_id = 0;
	int time_limit = 0;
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
inline Obj<Paotai> GetPaotai(int id) { return paotais.Get(id); }
// The skin that an item unlocks; 0 for none.
int GetPaotaiId(int itemId);
inline bool CheckPaotai(int itemId) { return GetPaotaiId(itemId); }

// Wings, which are lent by the hour and bring a skill.
struct ConfigWing : Shared {
	int wingId = 0;
	Text wingIcon;
	Text name;
	Text namePicture;
	// Key of a text whose lines end with "|", "null" for none.
	Text skillDescribe;
	int skillSwitch = 0;
	int permanent = 0;
	Text wingPicture;
	Text wingSpine;
	Text obtain;
	float ui_scale = 1;

	void Read(const RowReader &in);
};

inline Table configWingsDic{"ct_wing", &ConfigWing::wingId};
inline Obj<ConfigWing> GetConfigWing(int id) { return configWingsDic.Get(id); }
}

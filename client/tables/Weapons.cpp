/*
 * Fills the rows of the cannon, forging, skin and wing tables, and answers what takes more than
 * one lookup in them. The Read methods take the row's key first, then its columns by name. Two
 * functions walk the range of ids for a neighbour, two follow the unlock steps from cannon to
 * cannon, and one searches the skins by item.
 */
#include "Weapons.h"

#include "Config.h"

using namespace std;

namespace Rivu::Config {
void Weapon::Read(const RowReader &in)
{
	in.ReadKey(weaponId);
	in.Read("weapon_cost", weaponCost);
	in.Read("multiple", multiple);
	in.Read("cool_down", cooldown);
	in.Read("bullet_speed", bulletSpeed);
	in.Read("weapon_name", weaponName);
	in.Read("addition", addition);
}

Text GetWeaponName(int id)
{
	Obj<Weapon> weapon = GetWeapon(id);
	return weapon ? Str(weapon->weaponName) : "";
}

int GetPrevWeaponId(int id)
{
	// An id above the range starts at maxWeaponId(), which depends on the player. Ids without a
	// row are skipped: with 2103 and 2105 but no 2104, 2105 gives 2103.
	for(int i = min(id, maxWeaponId() + 1) - 1; i >= minWeaponId; --i) {
		if(weapons.rows.Has(i))
			return i;
	}
	return id;
}

int GetNextWeaponId(int id)
{
	for(int i = max(id, minWeaponId - 1) + 1; i <= maxWeaponId(); ++i) {
		if(weapons.rows.Has(i))
			return i;
	}
	return id;
}

void WeaponUnlock::Read(const RowReader &in)
{
	in.ReadKey(weaponId);
	in.Read("weapon_unlock", nextWeaponId);
	in.Read("unlock_cost", unlockCost);
	in.Read("unlock_award", unlockAward);
}

int GetBestAffordableCannon(int id, int64_t diamonds)
{
	// Pays step by step from what is left: 250 diamonds against steps of 100 and 200 pay the
	// first, leave 150 and stop one cannon further.
	for(Obj<WeaponUnlock> step = GetWeaponUnlock(id); step && diamonds >= step->unlockCost; step = GetWeaponUnlock(id)) {
		diamonds -= step->unlockCost;
		id = step->nextWeaponId;
	}
	return id;
}

int64_t GetUpgradeDiamonds(int id, int betterId)
{
	int64_t sum = 0;
	// Gives 0 when betterId is not above id, and the sum so far when the chain of steps ends
	// early.
	for(Obj<WeaponUnlock> step = GetWeaponUnlock(id); step && id < betterId; step = GetWeaponUnlock(id)) {
		sum += step->unlockCost;
		id = step->nextWeaponId;
	}
	return sum;
}

void WeaponForge::Read(const RowReader &in)
{
	in.ReadKey(weaponId);
	COLUMNS(in, multiple, rate, diamond, purple, blue, yellow, red, raw);
	// Read by itself because its column is spelled differently from the field.
	in.Read("score_multiple", scoreMultiple);
}

void Forge::Read(const RowReader &in)
{
	in.ReadKey(current_weapon);
	COLUMNS(in, weapon_unlock, weapon_lvl, diamond, purplecrystal, bluecrystal, yellowcrystal, redcrystal, eldstone, score_multiple);
}

void Paotai::Read(const RowReader &in)
{
	in.ReadKey(crg_id);
	COLUMNS(in, weapon_icon, weapon_key, weapon2_key, item_id, time_limit, name, obtain, fire_audio, fury_audio);
	COLUMNS(in, fire_bullet, fury_bullet, fire_bullet_node, fury_bullet_node, colour);
}

int GetPaotaiId(int itemId)
{
	const Obj<Paotai> unlocked = paotais.FindIf([itemId](const Paotai &skin) { return skin.item_id == itemId; });
	return unlocked ? unlocked->crg_id : 0;
}

void ConfigWing::Read(const RowReader &in)
{
	in.ReadKey(wingId);
	in.Read("wing_icon", wingIcon);
	in.Read("name", name);
	in.Read("name_picture", namePicture);
	in.Read("skill_describe", skillDescribe);
	in.Read("skill_switch", skillSwitch);
	in.Read("permanent", permanent);
	in.Read("wing_picture", wingPicture);
	in.Read("wing_spine", wingSpine);
	in.Read("obtain", obtain);
	in.Read("ui_scale", ui_scale);
}
}

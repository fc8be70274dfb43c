// Tables of cannons and skills that only scripts read.
#pragma once

#include "Table.h"

namespace Rivu::Config {
// A series of cannons. Fields about levels are none for a cannon with a single level.
struct Cannon : Shared {
	struct Level {
		struct Item {
			int itemId = 0;
			int count = 0;
		};
		std::vector<Item> items;
	};

	int cannonId = 0;
	bool unlocked = false;
	int maxLevel = 0;
	int curLevel = 1;
	Text series;
	Text series_icon;
	Text name;
	SharedList<int> style = nullptr;
	SharedList<int> fire = nullptr;
	SharedList<int> fury = nullptr;
	SharedList<Text> fireAudio = nullptr;
	SharedList<Text> furyAudio = nullptr;
	SharedList<SharedList<int>> effect = nullptr;
	// The cost of each upgrade.
	SharedList<Level> levels = nullptr;

	void Read(const RowReader &in);
};

inline Table cannons{"ct_cannon", &Cannon::cannonId};
SharedList<Obj<Cannon>> GetCannons();
inline Obj<Cannon> GetCannon(int id) { return cannons.Get(id); }

// A skill at the table. GameRules tells how long it lasts.
struct Skill : Shared {
	int skillId = 0;
	int duration = 0;
	int cooldown = 0;
	int cost = 0;
	int weaponId = 0;

	void Read(const RowReader &in);
};

inline Table skills{"ct_skill", &Skill::skillId};
inline Obj<Skill> GetSkill(int id) { return skills.Get(id); }
inline int GetSkillCost(int id) { return skills.Get(id, &Skill::cost); }
inline int GetSkillWeapon(int id) { return skills.Get(id, &Skill::weaponId); }
}

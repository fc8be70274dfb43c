// Tables of cannons and skills that only scripts read.
#pragma once

#include "Table.h"

namespace Rivu::Config {
// A series of cannons. Fields about levels are none for a cannon with a single level.
struct Cannon : Shared {
	struct Level {
		struct Item {
			int32_t itemId = 0;
			int32_t count = 0;
		};
		std::vector<Item> items;
	};

	int32_t cannonId = 0;
	bool unlocked = false;
	int32_t maxLevel = 0;
	int32_t curLevel = 1;
	Text series;
	Text series_icon;
	Text name;
	SharedList<int32_t> style = nullptr;
	SharedList<int32_t> fire = nullptr;
	SharedList<int32_t> fury = nullptr;
	SharedList<Text> fireAudio = nullptr;
	SharedList<Text> furyAudio = nullptr;
	SharedList<SharedList<int32_t>> effect = nullptr;
	// The cost of each upgrade.
	SharedList<Level> levels = nullptr;

	void Read(const RowReader &in);
};

inline Table cannons{"ct_cannon", &Cannon::cannonId};
SharedList<Obj<Cannon>> GetCannons();
inline Obj<Cannon> GetCannon(int32_t id) { return cannons.Get(id); }

// A skill at the table. GameRules tells how long it lasts.
struct Skill : Shared {
	int32_t skillId = 0;
	int32_t duration = 0;
	int32_t cooldown = 0;
	int32_t cost = 0;
	int32_t weaponId = 0;

	void Read(const RowReader &in);
};

inline Table skills{"ct_skill", &Skill::skillId};
inline Obj<Skill> GetSkill(int32_t id) { return skills.Get(id); }
inline int32_t GetSkillCost(int32_t id) { return skills.Get(id, &Skill::cost); }
inline int32_t GetSkillWeapon(int32_t id) { return skills.Get(id, &Skill::weaponId); }
}

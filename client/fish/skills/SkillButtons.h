// The buttons of the single skills.
#pragma once

#include "UI_Skill.h"
#include "client/core/ItemId.h"
#include "client/core/SkillId.h"
#include "client/fish/table/TableEvents.h"
#include "client/fish/table/WeaponEvents.h"

namespace Rivu {
// The shots follow the fish that the player taps.
class UI_Lock : public UI_Skill {
public:
	UI_Lock() : UI_Skill({.skillId = SkillId::LOCK, .itemId = ItemId::LOCK}) {}
	void OnLockSwitched(const LockSwitched &switched);
	void OnFurySwitched(const FurySwitched &switched);

protected:
	// Fury includes a lock.
	bool IsRunning() const override;
};

// All fish stand still.
class UI_Freeze : public UI_Skill {
public:
	UI_Freeze() : UI_Skill({.skillId = SkillId::FREEZE, .itemId = ItemId::FREEZE}) {}
	void OnFreeze(const TableFrozen &frozen);
};

// Calls a large fish to the table.
class UI_Summon : public UI_Skill {
public:
	UI_Summon() : UI_Skill({.skillId = SkillId::SUMMON, .itemId = ItemId::SUMMON}) {}
	void OnClick() override;
	void OnSummon(const FishSummoned &summon);
};

// Each shot is worth several, and costs as much. The level rises with the VIP level and with a wing.
class UI_Fury : public UI_Skill {
public:
	UI_Fury() : UI_Skill({.skillId = SkillId::FURY, .itemId = ItemId::FURY}) {}

	void OnEnable() override;
	void OnFurySwitched(const FurySwitched &switched);
	void SetIcon() { ShowLevel(); }

protected:
	bool IsRunning() const override;

private:
	void ShowLevel();
	void ShowCostOnce();
};

// One of four lasers. While one is ready or recharges, all four are covered. Lasers are won, not sold.
class UI_Laser : public UI_Skill {
public:
	void OnClick() override;
	void OnLaserReady(const LaserReady &laser);
	void OnLaserFired(const LaserFired &laser);
	void OnLaserEnd(const LaserEnded &laser);
};

// The bomb that the player aims.
class UI_Nbomb : public UI_Skill {
public:
	UI_Nbomb() : UI_Nbomb({.skillId = SkillId::NBOMB, .itemId = ItemId::NBOMB}) {}

	void OnNbombReady(const NbombReady &bomb);
	void OnNbombFired(const NbombFired &bomb);

protected:
	explicit UI_Nbomb(const SkillIds &ids) : UI_Skill(ids) {}
};

// The super bomb, which has more power.
class UI_SuperNbomb : public UI_Nbomb {
public:
	UI_SuperNbomb() : UI_Nbomb({.skillId = SkillId::SUPER_NBOMB, .itemId = ItemId::SUPER_NBOMB}) {}
};

// The cannon fires by itself until the player taps this again.
class UI_AutoFire : public Component {
public:
	void OnEnable() override { Show(); }
	void OnClick();

	// Shown while auto-fire is on.
	Ref<Node> effect;
	// Shown while auto-fire is off.
	Ref<Node> maskGo;

private:
	void Show();
};
}

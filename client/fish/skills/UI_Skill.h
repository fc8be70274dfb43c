// The buttons of the player's skills.
#pragma once

#include "client/core/ItemId.h"
#include "client/core/SkillId.h"
#include "client/fish/table/TableEvents.h"
#include "client/fish/table/WeaponEvents.h"
#include "client/net/PendingRequest.h"
#include "engine/scene/Component.h"

namespace Rivu {
// A skill, and the item of which each use takes one.
struct SkillIds {
	int skillId = 0, itemId = 0;
};

// Shows the remaining uses, or the price in diamonds. A press sends a request, and the button stays disabled until the server
// has started the skill, and while the skill recharges.
class UI_Skill : public Component {
public:
	explicit UI_Skill(const SkillIds &ids = {}) : skillId(ids.skillId), itemID(ids.itemId) {}

	void OnEnable() override { Init(); }
	void OnFrame() override;
	virtual void OnClick();
	void OnEventCountChange(Args) { CheckItemCount(); }
	void OnSkillRefused(Args args);
	// The setting with the price that the player has confirmed, so that no question comes in the middle of a fight.
	Text AgreedKey() const;

	int skillId, itemID;
	// The skill's picture.
	Ref<Image> iconImage;
	Ref<LabelBase> numText;
	// The overlay that shrinks while the skill recharges.
	Ref<Image> maskImage;
	Ref<Node> diamondIcon;

protected:
	void Init();
	// Covers the button for these seconds.
	void StartCD(float duration);
	void StopCD();
	// Starts the countdown of a skill that wings prolong, and tells the player about them.
	void StartProlongedCD(int seconds);
	// Covers the button until the weapon is fired.
	void CoverUntilFired();
	bool IsCoveredUntilFired() const { return bCD && bCD->waitsForShot; }
	// The button stays covered until the server has ended the skill.
	virtual bool IsRunning() const { return false; }

	// Shows the number of uses, else the price if the player may buy one.
	void CheckItemCount();

private:
	// The cover over the button.
	enum class Cover {
		NONE,
		// The server has yet to answer the press.
		ASKED,
		COUNTING_DOWN,
		// The countdown is over, and the server has yet to end the skill.
		AWAITS_END,
	};

	struct Countdown {
		// Its length, and what is left of it, in seconds.
		float cdTotal = 0, cdTimer = 0;
		// The weapon has yet to be fired. If it never is, the countdown frees the button.
		bool waitsForShot = false;
	};

	// What a use costs.
	enum class Payment { ITEM, DIAMONDS };

	Cover CurrentCover() const;
	void AskForAgreement();
	void AgreeToPrice();
	void UseSkillDiamond();
	// The player does not want to be asked again.
	void SetUseDiamondWarning(bool isMuted);
	void RequestSkill(Payment payment);

	int costDiamonds = 0;
	PendingRequest request;
	// Set while the skill runs or recharges.
	std::optional<Countdown> bCD;
};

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
	void OnUnfreeze(Args) { StopCD(); }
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
	void SetIcon(Args) { ShowLevel(); }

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
	void OnLaserBegin(const LaserReady &laser);
	void OnLaserFire(const LaserFired &laser);
	void OnLaserEnd(const LaserEnded &laser);
};

// The bomb that the player aims.
class UI_Nbomb : public UI_Skill {
public:
	UI_Nbomb() : UI_Nbomb({.skillId = SkillId::NBOMB, .itemId = ItemId::NBOMB}) {}

	void OnNbombBegin(const NbombReady &bomb);
	void OnNbombFire(const NbombFired &bomb);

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

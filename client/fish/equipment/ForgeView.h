#pragma once

#include "WeaponPrivilege.h"
#include "client/tables/Weapons.h"

namespace Rivu {
class WeaponBase;
struct MsgWeaponForge;

// The forge turns crystals and diamonds into a stronger cannon. An attempt may fail, unless raw crystals are used;
// ForgeAttempt.cpp has what follows it.
class ForgeView : public Component {
public:
	void OnEnable() override;
	void OnDisable() override;
	void OnFrame() override;
	void OnBtnForge();
	void OnBtnUseRawCrystal();
	void OnEvtWeaponForge(const Obj<MsgWeaponForge> &msg);

	// The animation of an attempt shows the new cannon itself.
	void RefreshUnlessBusy()
	{
		if(!attempt)
			InitData();
	}

	// Leads to the fish table, where golden fish drop crystals.
	void OnBtnFish();
	void OnBtnFailed() { failed->SetActive(false); }
	// Called at the end of the clip with the new cannon; a tap skips the clip.
	void OnForgeSuccess();
	void SkipEffect() { OnForgeSuccess(); }

	Ref<Button> btnForge;
	Ref<LabelBase> forgeText, forgeFailText;
	Ref<Node> selected;
	// The multiple of the next cannon.
	Ref<LabelBase> curForgeWeapon;
	// The multiple of the current cannon.
	Ref<LabelBase> curWeapon;
	// The four crystals that the player has and needs, the raw ones needed and owned, and the price in diamonds.
	Ref<LabelBase> redNum, blueNum, yellowNum, purpleNum, labRawCrystalNum, textRawNum, needDiamondText;
	// Hints where to find missing crystals.
	Ref<Node> bub1, bub2, bub3, bub4;
	// What the next cannon is worth in the arena.
	Ref<LabelBase> weaponFunction1;
	Ref<Node> battery;

	// The anvil.
	Ref<Node> bg;
	// The places from which crystals fly to the anvil.
	Ref<Node> btn1, btn2, btn3, btn4;
	Ref<Animator> ani;
	Ref<LabelBase> newMultiple;

	// `manjiSp` replaces `manji` once the strongest cannon is reached.
	Ref<Node> manji, manjiSp;
	Ref<WeaponPrivilege> privilege;
	// Shown while crystals are missing.
	Ref<Node> lacking;
	// Tells what a failed attempt has cost and the odds of the next one, until the player closes it.
	Ref<Node> failed;
	Ref<LabelBase> lostCrystals, lostDiamonds, left, nextTime;

private:
	// States of the animator.
	enum State { IDLE, SHOWS_CANNON };
	// An attempt whose animation plays.
	struct Attempt {
		// The new cannon; none if the attempt has failed.
		std::optional<int> weaponId = {};
		// Why the attempt has failed.
		Text info = "";
	};

	struct Crystal {
		int itemId;
		Ref<LabelBase> ForgeView::*number;
		Ref<Node> ForgeView::*bubble;
		// The node from which the crystal flies to the anvil.
		Ref<Node> ForgeView::*source;
		// The template of the flying crystal.
		const char *flight;
	};
	static const Crystal CRYSTALS[4];

	void InitData();
	void ShowCosts(const Obj<Config::Forge> &step);
	void ShowBub(Ref<Node> bubble);
	void SetRawCrystal(bool on);
	void PrepareNewCannon(int weaponId);
	// Crystals gather on the anvil, the hammer strikes, and the outcome appears.
	Routine Play(Attempt decided);
	void ShakeCannon();
	// Shows the new cannon, or what the failure has cost.
	void ShowOutcome();
	// Ends an attempt that has failed or was refused.
	void OnForgeFail();
	void ShowFailure(const Text &info);
	void RefreshPrivilege() { privilege->Refresh(); }
	void ShowGift();

	Ref<WeaponBase> weapon;
	// The next attempt takes raw crystals.
	bool isUseRawCrystal = false;
	// Whether the hints where to find crystals are still to come.
	bool isShow = true;
	std::optional<Attempt> attempt;
};
}

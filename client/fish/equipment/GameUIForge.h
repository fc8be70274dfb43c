// The forge as the table shows it: a button, and the hammer that first points it out.
#pragma once

#include "Component.h"

namespace Rivu {
// Glows while the player has the crystals and the diamonds for the next cannon.
class GameUIForge : public Component {
public:
	void OnStart() override;
	void OnEvtBagChange(Args);
	void OnEvtGiftUpdate(Args);
	void OnBtnForge();
	bool IsShow() const;

	Ref<Node> WeaponUpgradeGiftBtn, par;
};

// A hammer appears over the table, and flies to where the button will stand.
class GameUIForgeTip : public Component {
public:
	void OnStart() override;
	void OnBtnClose();

	Ref<Node> hummer, p04, eff, mask;

private:
	void AllowTouch();
	void Fly(float seconds, float life);
	void Arrive();

	bool isCanTouch = false;
};

// Waits at the table for the player's first forged cannon, and tells what a gift has opened.
class GameUIForgeView : public Component {
public:
	void OnEvtWeaponUpgrade(Args args);
	void OnEvtRewardDone(Args);

private:
	void ShowTip() const;
};
}

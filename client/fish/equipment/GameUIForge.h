// The forge's button at the table, and the animated hammer that introduces it.
#pragma once

#include "client/fish/table/TableEvents.h"
#include "engine/scene/Component.h"

namespace Rivu {
// Glows while the player has the crystals and the diamonds for the next cannon.
class GameUIForge : public Component {
public:
	void OnStart() override;
	void ShowGlow();
	void ShowGiftButton();
	void OnBtnForge();

	// The button of the gift.
	Ref<Node> WeaponUpgradeGiftBtn;
	// The glow behind the forge's button.
	Ref<Node> par;

private:
	bool IsShow() const;
};

// A hammer that appears over the table and flies to the place of the button.
class GameUIForgeTip : public Component {
public:
	void OnStart() override;
	void OnBtnClose();

	// The hammer.
	Ref<Node> hummer;
	// The point where the hammer flies.
	Ref<Node> p04;
	// The glow until the hammer arrives.
	Ref<Node> eff;
	// The shade that leaves with the hammer.
	Ref<Node> mask;

private:
	void Leave();
	// The hammer flies to the place of the forge's button, and glows there for a while.
	void FlyToButton(float seconds, float glowSeconds);
	void Arrive();

	// Whether the hammer is on its way, so that a tap speeds it up.
	bool isCanTouch = false;
};

// Shows the hint after the player's first forged cannon, and the unlock messages after a gift.
class GameUIForgeView : public Component {
public:
	void OnCannonUpgraded(const CannonUpgraded &upgrade);
	void OnRewardSeen();

private:
	void ShowTip();
};
}

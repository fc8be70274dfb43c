#pragma once

#include "Component.h"
#include "Touch.h"

namespace Rivu {
class HeldButton : public Component, public PressHooks {
public:
	void OnPointerDown(const Pointer &) override { isDown = true; }
	void OnPointerUp(const Pointer &) override { isDown = false; }
	void OnPointerExit(const Pointer &) override { isDown = false; }

	bool isDown = false;
};

// Makes the own cannon weaker or stronger, and starts over at either end. The first locked cannon can be looked at, but not
// fired.
class PlayerChangeMultiple : public Component {
public:
	void OnLateFrame() override;
	void OnBtnSubMultiple();
	void OnBtnAddMultiple();
	void OnMultipleChanged(Args args);
	// The free coins take the tip's place.
	void OnShowAlms(Args) { HideTips(); }

	// Holding a button repeats its step.
	Ref<HeldButton> less, more;
	// The tip that the coins are too few.
	Ref<Node> tips;

private:
	bool IsShort() const;
	void StepDown();
	void HideTips();
	void GoOnWhileHeld();
	void Change(int weaponId);

	// The toast that says that the cannon is back at the weakest.
	Ref<Node> lowest;
	// Seconds for which the coins have not been enough for a shot.
	float shortFor = 0;
	float heldFor = 0;
	// Holding has changed the cannon: the release does nothing.
	bool hasGoneOn = false;
};
}

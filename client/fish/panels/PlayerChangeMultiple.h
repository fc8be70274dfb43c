#pragma once

#include "Component.h"
#include "Touch.h"

namespace Rivu {
// Whether a finger lies on it.
class HeldButton : public Component, public PressHooks {
public:
	void OnPointerDown(const Pointer &) override { isDown = true; }
	void OnPointerUp(const Pointer &) override { isDown = false; }
	void OnPointerExit(const Pointer &) override { isDown = false; }

	bool isDown = false;
};

// Sets the own cannon weaker and stronger, round and round. One step beyond what the player has unlocked is shown to
// him, and cannot fire.
class PlayerChangeMultiple : public Component {
public:
	void OnLateFrame() override;
	void OnBtnSubMultiple();
	void OnBtnAddMultiple();
	void OnMultipleChanged(Args args);
	// Free coins take the place of the words.
	void OnShowAlms(Args) { HideTips(); }

	// A finger that stays on them goes on.
	Ref<HeldButton> less, more;
	// Tells that the coins allow no more.
	Ref<Node> tips;

private:
	bool IsShort() const;
	void StepDown();
	void HideTips();
	void GoOnWhileHeld();
	void Change(int weaponId);

	// Says that he is back at the weakest, while he is.
	Ref<Node> lowest;
	// How long his coins have not been enough, in seconds.
	float shortFor = 0;
	float heldFor = 0;
	// The finger has done its work before it leaves.
	bool hasGoneOn = false;
};
}

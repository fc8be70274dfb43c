#pragma once

#include "WeaponShow.h"
#include "client/fish/play/TouchEngine.h"

namespace Rivu {
// A weapon that the player aims and fires by a tap.
class AimedWeapon : public WeaponShow {
public:
	void OnDisable() override;

protected:
	// Takes the player's next touch. A player who hesitates is asked for it.
	void CaptureNextTouch();
	void ReleaseTouch();
	// Whether a tap would fire the weapon now.
	virtual bool IsReadyToFire() const { return true; }
	// The player begins to aim: the name would hide the fish.
	virtual void OnAim() { FoldTitle(); }
	virtual void OnTouchMove(Vec2 point) { TurnCannon(point); }
	virtual void OnTouchEnd(Vec2 point) = 0;
	// Turns the player's cannon towards a point.
	static void TurnCannon(Vec2 aim);

private:
	bool OnTouchBegin(Vec2);
	void ShowTapHint();

	Obj<TouchListener> listener;
	// The words that ask for a tap.
	Ref<Node> hint;
};
}

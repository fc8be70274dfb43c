#pragma once

#include "WeaponShow.h"

namespace Rivu {
// The missile, "nbomb" to servers: from the cannon to where its owner taps. The great one is the same with more power.
class GameEffectNbomb : public WeaponShow {
public:
	void Init(int seatId, int skillId);
	void OnEventBombFire(Args args);
	void OnEventBombExplode(Args args);

protected:
	void OnTouchMove(Vec2) override {}
	void OnTouchEnd(Vec2 pt) override;

private:
	// What it does where it comes down is in its template.
	void FireNbombEffect();
	void Land();
	void ShowWin();

	Vec2 target;
};
}

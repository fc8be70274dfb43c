#pragma once

#include "WeaponShow.h"

namespace Rivu {
// The missile, "nbomb" in messages, flies from the cannon to the point that its owner taps. The super missile has more power.
class GameEffectNbomb : public WeaponShow {
public:
	void Init(int seatId, int skillId);
	void OnEventBombFire(Args args);
	void OnEventBombExplode(Args args);

protected:
	void OnTouchMove(Vec2) override {}
	void OnTouchEnd(Vec2 pt) override;

private:
	// The explosion's template waits for the missile to land.
	void LaunchMissile();
	void Land();
	void ShowWin();

	Vec2 target;
};
}

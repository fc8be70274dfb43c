#pragma once

#include "AimedWeapon.h"
#include "client/core/SkillId.h"

namespace Rivu {
// A bomb, which names and messages call "nbomb": it flies from the cannon to the point that its owner taps. The super bomb has more
// power.
class GameEffectNbomb : public AimedWeapon {
public:
	void Init(int newSeatId, SkillId::Id newSkillId);
	void OnEventBombFire(const NbombFired &fired);
	void OnEventBombExplode(const NbombBurst &burst);

protected:
	void OnTouchMove(Vec2) override {}
	void OnTouchEnd(Vec2 point) override;

private:
	// Whether a boss swims where it falls.
	bool IsAtBoss() const;
	bool IsSuper() const;
	// The explosion's template waits for the bomb to land.
	void LaunchNbomb();
	void FallBesideBoss(Ref<Node> blast);
	void Land(Ref<Node> blast);
	void ShowWin();

	Vec2 target;
};
}

#pragma once

#include "GameEffectBossBase.h"

namespace Rivu {
// The iron shark shoots along the diagonals, each way once. The fifth round is a hail of torpedoes.
class GameEffectFish1504 : public GameEffectBossBase {
protected:
	void _ModelEffect() override;

private:
	// The direction from which the shark comes in this round.
	Vec3 _CalcRotation() const;
	// The hail of torpedoes.
	void _ModelEffectExtended();
};
}

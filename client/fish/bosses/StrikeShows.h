// Bosses whose rounds are strikes across the whole table.
#pragma once

#include "GameEffectBossBase.h"

namespace Rivu {
// The hound leaps from the right and from the left in turn.
class GameEffectFish1503 : public GameEffectBossBase {
protected:
	void _ModelEffect() override;
};

// The iron shark shoots along the diagonals, each way once. Who has given five rounds ends with a hail of torpedoes.
class GameEffectFish1504 : public GameEffectBossBase {
protected:
	void _ModelEffect() override;

private:
	Vec3 _CalcRotation() const;
	void _ModelEffectExtended();
};

// The dragon of the storm: lightning, then thunder. His last strike is another one.
class GameEffectFish1508 : public GameEffectBossBase {
protected:
	void _ModelEffect() override;
	void OnModelEffectFinish() override;
	void CameraEffect() override;

private:
	void _ModelEffectFinal();
	void _ExplodeEffect01();
};

// The bull has no rounds: he runs through the table, again and again, and at last into the glass.
class GameEffectFish1525 : public GameEffectBossBase {
public:
	void OnEventCatchBoss(Args args) override;
	void OnEventBossRound(Args args) override { ShowRound(args, 3); }
};
}

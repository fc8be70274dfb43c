#pragma once

#include "GameEffectBossBase.h"

namespace Rivu {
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
}

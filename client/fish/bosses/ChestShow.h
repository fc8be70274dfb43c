#pragma once

#include "GameEffectBossBase.h"

namespace Rivu {
// A chest bursts open, and that is all.
class GameEffectFish1801 : public GameEffectBossBase {
public:
	void OnEventCatchBoss(Args args) override;
};
}

#pragma once

#include "GameEffectBossBase.h"

namespace Rivu {
// A chest that bursts open, without rounds.
class GameEffectFish1801 : public GameEffectBossBase {
public:
	void OnEventCatchBoss(const BossCaught &caught) override;
};
}

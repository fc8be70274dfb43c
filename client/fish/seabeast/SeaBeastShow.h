#pragma once

#include "client/fish/bosses/GameEffectBossBase.h"

namespace Rivu {
// The end of the Sea Beast. Its coins have fallen out hit by hit, so there are no rounds.
class GameEffectFish1601 : public GameEffectBossBase {
public:
	void OnEventCatchBoss(const BossCaught &caught) override;

protected:
	bool NeedsStage() const override { return false; }
	// The beast is dazed, turns over and falls.
	float SecondsToReel() const override { return 1.3f; }
};
}

#pragma once

#include "GameEffectBossBaseRole.h"

namespace Rivu {
// The heroes of the journey to the west, who have a music of their own, and a land where they fight.
class GameEffectBossBaseXiYou : public GameEffectBossBaseRole {
public:
	GameEffectBossBaseXiYou() { music = BossMusic("xiyou_"); }

protected:
	void Init() override;
	void BeginFight() override;
};
}

#pragma once

#include "GameEffectBossBaseRole.h"

namespace Rivu {
// The heroes of the journey to the west, who have a music of their own.
class GameEffectBossBaseXiYou : public GameEffectBossBaseRole {
protected:
	void Init() override;
	Text MusicPrefix() const override { return "xiyou_"; }
};
}

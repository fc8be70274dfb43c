// The dragons' reels, on which firecrackers count as well as scatters.
#pragma once

#include "ReelGame.h"

namespace NS_DRAGON_DANCE {
using namespace NS_SLOTS;

class ZivezaRevodNormalGame : public ReelGame {
public:
	void OnShowGetBonusGameEffect(Args);
	void OnEvtStartPauseAfterReady(Args) { HideWins(); }

private:
	void OnColumnBounce(int column) override;
};
}

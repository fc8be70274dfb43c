#pragma once

#include "client/slots/games/ReelGame.h"

namespace NS_DRAGON_DANCE {
using namespace NS_SLOTS;

// The reels of Dragon Dance, on which firecrackers count as well as scatters.
class ZivezaRevodNormalGame : public ReelGame {
public:
	void OnShowGetBonusGameEffect();
	void OnEvtStartPauseAfterReady() { HideWins(); }

private:
	void OnColumnBounce(int column) override;
};
}

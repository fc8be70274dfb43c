// The reels, on which firecrackers count as well as scatters.
#pragma once

#include "ReelGame.h"

namespace NS_SLOTS {
class ZivezaRevodNormalGame : public ReelGame {
public:
	void OnShowGetBonusGameEffect(Args);

private:
	void OnColumnBounce(int column) override;
};
}

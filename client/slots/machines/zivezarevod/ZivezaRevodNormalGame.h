// The reels, on which firecrackers count as well as scatters.
#pragma once

#include "LineNormalGame.h"

namespace NS_SLOTS {
class ZivezaRevodNormalGame : public LineNormalGame {
public:
	void OnShowGetBonusGameEffect(Args);

private:
	void OnColumnBounce(int column) override;
};
}

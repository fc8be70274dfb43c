#pragma once

#include "client/slots/lines/LineEffectMgr.h"

namespace NS_FORTUNE_WILD {
using namespace NS_SLOTS;

// Win effects of Lion Gold. A lion covers several cells, and wins as one symbol.
class RezivivEdodEffectMgr : public LineEffectMgr {
public:
	void Create(Ref<SlotsController> controller) override;
	void HideWinEffect() override;

	// The visible area of the reels: a lion may extend beyond it.
	Ref<Node> window;

protected:
	void ShowCells(MachineModel &model, const Marks &marked) override;

private:
	Copies lions;
};
}

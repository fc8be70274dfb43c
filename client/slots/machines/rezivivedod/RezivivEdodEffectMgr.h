// What wins on the lion's reels. A lion is one picture over several cells, and wins as one.
#pragma once

#include "LineEffectMgr.h"

namespace NS_FORTUNE_WILD {
using namespace NS_SLOTS;

class RezivivEdodEffectMgr : public LineEffectMgr {
public:
	void Create(Ref<SlotsController> reels) override;
	void HideWinEffect() override;

	// What the reels are seen through: part of a lion may lie beyond them.
	Ref<Node> window;

protected:
	void ShowCells(MachineModel &model, const Cells &marked) override;

private:
	Copies lions;
};
}

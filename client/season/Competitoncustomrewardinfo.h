#pragma once

#include "SeasonChests.h"
#include "customeRewardInfoTip.h"

namespace Rivu {
// The box with the content, beside the chest that was pressed last.
class Competitoncustomrewardinfo : public customeRewardInfoTip {
public:
	void onShow(const ChestPressed &chest);

	Ref<Node> rewards;

private:
	void MoveInward();
};
}

#pragma once

#include "client/luck/RunningLight.h"

namespace NS_SLOTS {
// The light that runs around the prizes, a few cells at a time. It slows down and ends as a single cell.
class SlotsChipLotteryFlash : public RunningLight {
public:
	void Run(int target);
	void Reset();
	bool IsOn() const { return isOn; }

	// The masks that darken the cells.
	SharedList<Ref<Node>> itemMasks;
	Callbacks<> onStop;

protected:
	int CellCount() const override { return itemMasks.Size(); }
	float Delay(int step) override;
	void LightUp(int cell, int step, bool isLast) override;
	void OnEnd() override {}

private:
	// The cells that are lit: the light has a tail.
	std::deque<int> flashList;
	// The light runs, or stands on the prize.
	bool isOn = false;
	// How many steps at the end are the slowest.
	int end_step = 3;
};
}

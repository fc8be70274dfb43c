// Reels that do not spin: on command all their symbols drop by one place, and what waited above comes into sight.
#pragma once

#include "SlotsController.h"

namespace NS_SLOTS {
class SlotsBounceController : public SlotsController {
public:
	SlotsBounceController();

	// The machine draws the next symbol on the last one of GetSlotPoolSymbols before it lets them drop.
	void CreateBounceController(Callback<void()> bounceFinish, Callback<void(int)> columnStop = nullptr);
	void UpdateBounceController(float deltaTime) { UpdateController(deltaTime); }
	void PlayBounce();
	void LockSlotsBounceColumn(int column);

private:
	void OnColumnStop(int column) override;

	std::vector<int> moving;
	Callback<void()> bounceFinish;
	Callback<void(int)> bounceStop;
};
}

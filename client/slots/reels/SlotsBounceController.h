#pragma once

#include "SlotsController.h"

namespace NS_SLOTS {
// Reels that do not spin: on command their symbols move down by one cell, and the next symbol comes into view.
class SlotsBounceController : public SlotsController {
public:
	SlotsBounceController();

	// Before PlayBounce, the machine draws the next symbol on the last element of GetSlotPoolSymbols.
	void CreateBounceController(Callback<void()> onFinish, Callback<void(int)> onStop = nullptr);
	void UpdateBounceController(float deltaTime) { UpdateController(deltaTime); }
	void PlayBounce();
	void LockSlotsBounceColumn(int column) { LockSlotsColumn(column); }

private:
	void OnColumnStop(int column) override;

	Callback<void()> bounceFinish;
	Callback<void(int)> bounceStop;
};
}

/*
 * Moves the unlocked reels on by one cell at each PlayBounce. CreateBounceController must come
 * first, as it stores the callbacks that every bounce passes on.
 */
#include "SlotsBounceController.h"

using namespace std;

namespace NS_SLOTS {
SlotsBounceController::SlotsBounceController()
{
	// One symbol is in view, and the second is the spare that moves in.
	SymbolPoolSize = 2;
	SymbolViewCount = 1;
	BounceRatio = 1;
}

void SlotsBounceController::CreateBounceController(Callback<void()> onFinish, Callback<void(int)> onStop)
{
	bounceFinish = std::move(onFinish);
	bounceStop = std::move(onStop);
	CreateController(nullptr, nullptr);
}

void SlotsBounceController::PlayBounce()
{
	vector<int> moving;
	for(int column = 0; column < ColumnCount(); ++column) {
		if(!IsLocked(column))
			moving.push_back(column);
	}
	PlayCustomBounce(bounceFinish, bounceStop, BounceTime, BounceRatio, moving, SlotsMoveDirection);
}

void SlotsBounceController::OnColumnStop(int column)
{
	// The base class handles the stop before the column wraps.
	SlotsController::OnColumnStop(column);
	Column(column).Wrap();
}

REFLECT(SlotsBounceController, SlotsController) {}
}

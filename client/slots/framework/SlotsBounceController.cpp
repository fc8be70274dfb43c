/*
 * Drops the symbols of the reels by one place on each PlayBounce. CreateBounceController must come
 * first: it stores the callbacks and lists all columns as moving. A locked column leaves the list
 * and is no longer passed on, until the controller is created again.
 */
#include "SlotsBounceController.h"

using namespace std;

namespace NS_SLOTS {
SlotsBounceController::SlotsBounceController()
{
	// One symbol is in view while the other waits above it.
	SymbolPoolSize = 2;
	SymbolViewCount = 1;
	BounceRatio = 1;
}

void SlotsBounceController::CreateBounceController(Callback<void()> onFinish, Callback<void(int)> onStop)
{
	bounceFinish = std::move(onFinish);
	bounceStop = std::move(onStop);
	CreateController(nullptr, nullptr);
	moving.resize(size_t(ColumnCount()));
	iota(moving.begin(), moving.end(), 0);
}

void SlotsBounceController::PlayBounce()
{
	PlayCustomBounce(bounceFinish, bounceStop, BounceTime, BounceRatio, moving, SlotsMoveDirection);
}

// Locking a column twice does no harm, as erase ignores a missing value.
void SlotsBounceController::LockSlotsBounceColumn(int column) { erase(moving, column); }

void SlotsBounceController::OnColumnStop(int column)
{
	SlotsController::OnColumnStop(column);
	Column(column).Wrap();
}

REFLECT(SlotsBounceController, SlotsController) {}
}

/*
 * Counts down to a fixed end time, read from the clock at each tick, so late ticks add no error.
 * Start replaces a running countdown and drops its callback without a call; Tick calls it once, at
 * the end.
 */
#include "Countdown.h"

#include "client/View.h"
#include "client/core/ServerClock.h"
#include "client/tables/Readable.h"

using namespace std;

namespace Rivu {
void Countdown::Start(int64_t seconds, const Callback<void()> &onEnd)
{
	Cancel(&Countdown::Tick);
	endCallback.Clear();
	Show(seconds > 0);
	if(seconds <= 0)
		return;
	endTime = Clock::UnixSeconds() + seconds;
	if(onEnd)
		endCallback.Add(onEnd);
	CallEvery(&Countdown::Tick, 1);
	// Fills in the text now, not a second later.
	Tick();
}

// Only the difference is taken from the server's clock, so a wrong device clock does no harm. An
// end 10 seconds ago gives max(-10, 1) = 1, because Start with 0 would drop the callback.
void Countdown::StartUntil(Moment end, const Callback<void()> &onEnd)
{
	// What is over already reports its end, too.
	Start(end != Moment::NONE ? max<int64_t>(end - ServerClock::NowSeconds(), 1) : 0, onEnd);
}

void Countdown::Tick()
{
	int64_t left = endTime - Clock::UnixSeconds();
	if(left > 0) {
		text->text = Readable::RemainingTime(left);
		return;
	}
	Cancel(&Countdown::Tick);
	Show(false);
	// Emptied before the call, so that a listener can start the next countdown without losing its
	// new callback.
	Callbacks<> listeners = exchange(endCallback, {});
	listeners.Call();
}

void Countdown::Show(bool isRunning)
{
	time->SetActive(isRunning);
	if(name)
		name->SetActive(!isRunning);
}

REFLECT(Countdown, Component) { FIELDS(time, name, text); }
}

/*
 * Counts down to a moment on the server's clock, so that late ticks do not add up to an error.
 */
#include "Countdown.h"

#include "DateTime.h"
#include "Readable.h"
#include "ServerClock.h"
#include "View.h"

namespace Rivu {
void Countdown::Start(int64_t seconds, const Callback<void()> &over)
{
	// A restart drops the former callback without calling it.
	Cancel(&Countdown::Tick);
	ended.Clear();
	Show(seconds > 0);
	if(seconds <= 0)
		return;
	endTime = ServerClock::GetTimeStamp() + seconds;
	if(over)
		ended.Add(over);
	CallEvery(&Countdown::Tick, 1, 1);
	// Fills the text at once, without waiting for the timer.
	Tick();
}

void Countdown::Show(bool isRunning)
{
	time->SetActive(isRunning);
	if(name)
		name->SetActive(!isRunning);
}

void Countdown::Tick()
{
	int64_t left = endTime - ServerClock::GetTimeStamp();
	if(left > 0) {
		text->text = left < DateTime::DAY_SECONDS ? Readable::FormatCountdown(left) : Readable::FormatCountdown2(left);
		return;
	}
	Cancel(&Countdown::Tick);
	Show(false);
	// Taken out before the call, so that a listener can start the countdown again with a new
	// callback.
	Callbacks<> listeners = std::exchange(ended, {});
	listeners.Call();
}

REFLECT(Countdown, Component) { FIELDS(time, name, text); }
}

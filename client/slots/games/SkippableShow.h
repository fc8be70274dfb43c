#pragma once

#include "client/slots/framework/SlotsBarEvents.h"
#include "engine/scene/Component.h"

namespace NS_SLOTS {
// Lets the player shorten a show: from Begin to End the bar offers STOP, which ends the current pause and skips the following ones.
class SkippableShow {
public:
	void Begin()
	{
		hasPressedStop = false;
		OfferStop(true);
	}

	void End() { OfferStop(false); }
	// The owner calls this at "evt_stop_spin".
	void OnStop() { hasPressedStop = true; }
	bool IsSkipped() const { return hasPressedStop; }

	// Waits for `seconds`, or until the player presses STOP.
	Wait Pause(float seconds) const
	{
		return Until([this] { return hasPressedStop; }, seconds);
	}

private:
	bool hasPressedStop = false;
};
}

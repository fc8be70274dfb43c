#pragma once

#include "RequestTracker.h"

namespace Rivu {
// What was asked for and has no answer yet. Who presses twice asks once. It ends by itself: with its answer, whatever that says,
// with the connection, or after a timeout.
//
//     if(!taking.Send([&] { NetSender::TakeGift(id); }))
//         return;
//
// Buttons do all of this by themselves, see RequestButton.
class PendingRequest {
public:
	explicit PendingRequest(int number = 0) : number(number) {}

	// False while the last one is pending; nothing is sent then.
	bool Send(const std::function<void()> &request)
	{
		if(IsOn())
			return false;
		number = RequestTracker::Watch(request);
		return true;
	}
	// For answers that do not have its name: "focus_use" to "skill".
	void End() { number = 0; }
	bool IsOn() const { return RequestTracker::IsPending(number); }

private:
	int number;
};
}

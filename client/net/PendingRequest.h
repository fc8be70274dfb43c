#pragma once

#include "RequestTracker.h"

namespace Rivu {
// What was asked for and has no answer yet. Who presses twice asks once. It ends by itself: with its answer, whatever that says,
// with the connection, or after a timeout.
//
//     if(!taking.Send([&] { NetSender::TakeGift(id); }))
//         return;
//
// A button does all of this by itself, see RequestButton.
class PendingRequest {
public:
	// False while the last one is pending; nothing is sent then.
	bool Send(const std::function<void()> &request)
	{
		if(IsOn())
			return false;
		number = RequestTracker::Watch(request);
		return true;
	}
	bool IsOn() const { return RequestTracker::IsPending(number); }

private:
	int number = 0;
};
}

#pragma once

#include "RequestTracker.h"

namespace Rivu {
// A request without an answer; while it is pending, Send does nothing. It ends by itself: with any answer, with the connection,
// or after a timeout.
//
//     if(!taking.Send([&] { NetSender::ClaimGift(id); }))
//         return;
//
// Buttons do all of this by themselves, see RequestButton.
class PendingRequest {
public:
	explicit PendingRequest(RequestId id = 0) : id(id) {}

	// Sends nothing and returns false while the last request is pending.
	bool Send(const std::function<void()> &request)
	{
		if(IsPending())
			return false;
		id = RequestTracker::Watch(request);
		return true;
	}

	// Call this for answers with another name: "focus_use" is answered by "skill".
	void Clear() { id = 0; }
	bool IsPending() const { return RequestTracker::IsPending(id); }

private:
	RequestId id;
};
}

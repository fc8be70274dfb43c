#pragma once

#include "client/net/PendingRequest.h"
#include "engine/scene/Node.h"

namespace Rivu {
// Claims the attachments of all mails from the system, one after the other, and shows them together.
class AttachmentClaims {
public:
	// The rewards wait in this window until all are claimed.
	explicit AttachmentClaims(Ref<Node> window);
	// Claims the next one, unless the answer for the last is awaited. False when none is left.
	bool Continue();

private:
	std::deque<int> remainingIds;
	Ref<Node> gathering;
	PendingRequest request;
};
}

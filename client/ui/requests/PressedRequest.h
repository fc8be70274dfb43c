#pragma once

#include "client/net/RequestTracker.h"
#include "engine/scene/Component.h"

namespace Rivu {
// Shows a toast when the answer to a press takes long or never comes, or when the server refuses and no other message explains why.
class PressedRequest : public Component {
public:
	// Does nothing for a request that has its answer already. Every button does this by itself.
	static void Watch(RequestId request);

	void OnStart() override;
	void OnFrame() override;

private:
	void OnSlow();
	void OnTimeout();

	RequestId request = 0;
	int windowCountBeforeAnswer = 0;
};
}

#pragma once

#include "engine/scene/Component.h"

namespace Rivu {
// Effects at the table end with a message from the server. If the message gets lost, a lock, ice or a beam would stay for good, so
// this component delivers it after a timeout, as long as its node exists.
class EndTimeout : public Component {
public:
	// `message` is the one that ends the effect. A further call for the same message restarts the timeout.
	static void ExpectMessage(Ref<Node> node, float seconds, Json message);
	void OnDestroy() override;

private:
	bool IsSame(const Json &other) const;
	void OnMessage(const Json &other);
	void Deliver();

	Json message;
};
}

#pragma once

#include "Component.h"

namespace Rivu {
// The dot on a button behind which something waits. It follows one part of the game, or several: "mail|checkin".
class GameRedDot : public Component {
public:
	void SetDotName(const Text &name);
	void SetDotVisibleDefault();
	// Until the server tells something new.
	void SetDotVisible(bool visible);
	// For windows that look after it themselves.
	void ListenNotify();
	void IgnoreNotify();

	void OnEnable() override { SetDotVisibleDefault(); }
	void OnGameNotify(Args) { SetDotVisibleDefault(); }

	Text dotName;
	Ref<Node> dot;
};
}

#pragma once

#include "engine/scene/Component.h"

namespace Rivu {
// The red dot on a button. It follows one notification of the game, or several: "mail|checkin".
class GameRedDot : public Component {
public:
	void SetDotName(const Text &name);
	void SetDotVisibleDefault();
	// Holds until the server's next notification.
	void SetDotVisible(bool visible);
	// For windows that turn the dot on and off themselves.
	void ListenNotify() { isListening = true; }
	void IgnoreNotify() { isListening = false; }

	void OnEnable() override;
	void OnGameNotify();

	Text dotName;
	Ref<Node> dot;

private:
	bool isListening = true;
};
}

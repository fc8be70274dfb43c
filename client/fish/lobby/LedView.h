#pragma once

#include "Component.h"

namespace Rivu {
// The news ticker at the top of a scene, the server's own news before all others.
class LedView : public Component {
public:
	void OnEventLed(Args args);

private:
	static Ref<Node> Show(Ref<Node> at, const Text &words);
};

// The server tells some news as Chinese sentences, whatever the player reads.
Text TranslateLedText(const Text &text);
}

// Views that appear late or repeatedly.
#pragma once

#include "engine/scene/Component.h"

namespace Rivu {
class Delay : public Component {
public:
	void OnStart() override;
	float delayTime = 1;

private:
	void DelayFunc() { node->SetActive(true); }
};

// Creates short-lived copies of its node.
class Repeat : public Component {
public:
	void OnStart() override;

	// In spite of its name, it does not repeat for ever: it makes one copy more, before the node itself appears.
	bool RepeatForever = false;
	// The number of copies.
	int RepeatTime = 4;
	// Seconds from one copy to the next.
	float InvokeTime = 1;
	// Seconds until the first copy.
	float StartDelayTime = 0;
	// Seconds until a copy disappears.
	float DestoryTime = 1;

private:
	void RepeatFunc();
	void RepeatForeverFunc();
	void Copy();

	int repatCounter = 0;
};
}

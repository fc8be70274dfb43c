// Views that appear late or repeatedly.
#pragma once

#include "Component.h"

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

	// Starts with a copy of the hidden node, which stays hidden.
	bool RepeatForever = false;
	int32_t RepeatTime = 4;
	float InvokeTime = 1, StartDelayTime = 0, DestoryTime = 1;

private:
	void RepeatFunc();
	void RepeatForeverFunc();
	void Copy();

	int32_t repatCounter = 0;
};
}

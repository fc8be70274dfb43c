// Views that come late, or again and again.
#pragma once

#include "Component.h"

namespace Rivu {
// Shows its node only after a while.
class Delay : public Component {
public:
	void OnStart() override;
	float delayTime = 1;

private:
	void DelayFunc() { node->SetActive(true); }
};

// Leaves copies of its node that live for a moment.
class Repeat : public Component {
public:
	void OnStart() override;

	// Begins with a copy of the hidden node, which stays hidden.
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

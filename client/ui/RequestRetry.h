#pragma once

#include "Component.h"

namespace Rivu {
// For a screen that can only go on with an answer. Retries the request; after a timeout, or when he presses the back key, the
// player is led back with a message.
class RequestRetry : public Component {
public:
	// Both are the screen's own.
	static void Wait(Ref<Node> screen, const Callback<void()> &ask, const Callback<void()> &back, const Text &word = "string_networkconnfail");
	// The answer is there.
	static void End(Ref<Node> screen);

	void OnDestroy() override;

private:
	void Ask();
	void GiveUp();

	Callback<void()> ask, back;
	Text word;
};
}

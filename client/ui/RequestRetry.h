#pragma once

#include "Component.h"

namespace Rivu {
// For a screen that can only go on with an answer, or a part of one. Retries the request at growing intervals, and tells the player
// when it takes long. After a timeout, or when he presses the back key, he is led back with a message.
class RequestRetry : public Component {
public:
	// Both are the screen's own.
	static void Wait(Ref<Node> screen, const Callback<void()> &ask, const Callback<void()> &back, bool hearsBackKey = true);
	// The answer is there.
	static void End(Ref<Node> screen);

	// What he has pressed a button for: as long as he stays he is told when it takes long, and when no answer comes,
	// or one that refuses it and nobody else explains.
	static void Follow(int request);

	void OnDestroy() override;

	static constexpr float SLOW = 8, TIMEOUT = 20;

private:
	void Ask();
	void TellSlow();
	void GiveUp();

	Callback<void()> ask, back;
	float interval = 6;
};
}

#pragma once

#include "client/net/RequestTracker.h"
#include "engine/scene/Component.h"

namespace Rivu {
// For a screen, or a part of one, that can't go on without an answer. Retries the request at growing intervals, and tells the player
// when the answer takes long. After a timeout, or with the back key, the player returns to the former screen and sees a message.
class RequestRetry : public Component {
public:
	// The effect of the back key while the screen waits.
	enum class BackKeyRole { GIVES_UP, NONE };
	// Sends the request now, and again until StopRetrying.
	static void SendWithRetries(Ref<Node> screen, const Callback<void()> &sendRequest, const Callback<void()> &goBack,
		BackKeyRole backKey = BackKeyRole::GIVES_UP);
	// For a request that has been sent already: begins with the first retry.
	static void StartRetrying(Ref<Node> screen, const Callback<void()> &sendRequest, const Callback<void()> &goBack,
		BackKeyRole backKey = BackKeyRole::GIVES_UP);
	// Call this when the answer has arrived.
	static void StopRetrying(Ref<Node> screen);

	void OnDestroy() override;

	static constexpr float SLOW_SECONDS = 8, TIMEOUT_SECONDS = 20;

private:
	void Retry();
	void ShowSlow();
	void GiveUp();

	Callback<void()> sendRequest, goBack;
	float secondsToNextTry = 6;
};
}

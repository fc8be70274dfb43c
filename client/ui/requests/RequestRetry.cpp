/*
 * Repeats a request for a screen until StopRetrying is called or the time is up. The state lives
 * in a component on the screen's node, whose timers send again, warn the player and finally give
 * up; destroying it ends all of this.
 */
#include "RequestRetry.h"

#include "client/View.h"
#include "client/ui/tips/MessageTip.h"
#include "client/ui/windows/BackKey.h"

namespace Rivu {
void RequestRetry::SendWithRetries(Ref<Node> screen, const Callback<void()> &sendRequest, const Callback<void()> &goBack,
	BackKeyRole backKey)
{
	sendRequest();
	StartRetrying(screen, sendRequest, goBack, backKey);
}

void RequestRetry::StartRetrying(Ref<Node> screen, const Callback<void()> &sendRequest, const Callback<void()> &goBack, BackKeyRole backKey)
{
	// A screen keeps one RequestRetry at most. The old one must go at once, or its callbacks would
	// compete with the new ones.
	StopRetrying(screen);
	Ref<RequestRetry> retry = screen->Add<RequestRetry>();
	retry->sendRequest = sendRequest;
	retry->goBack = goBack;
	retry->CallIn(&RequestRetry::Retry, retry->secondsToNextTry);
	retry->CallIn(&RequestRetry::ShowSlow, SLOW_SECONDS);
	retry->CallIn(&RequestRetry::GiveUp, TIMEOUT_SECONDS);
	if(backKey == BackKeyRole::GIVES_UP)
		BackKey::RegisterBackKey({retry.Get(), &RequestRetry::GiveUp});
}

void RequestRetry::StopRetrying(Ref<Node> screen)
{
	if(Ref<RequestRetry> retry = screen->Get<RequestRetry>())
		DestroyNow(retry);
}

void RequestRetry::OnDestroy()
{
	// Must name the same receiver and method as the registration in StartRetrying.
	BackKey::DelBackKey({this, &RequestRetry::GiveUp});
	sendRequest = goBack = nullptr;
}

void RequestRetry::Retry()
{
	constexpr float INTERVAL_GROWTH = 1.5f;
	Log::Warning("No answer yet for " + node->name);
	// The interval grows from 6 to 9 and then 13.5 s: retries come after 6 and 15 s, and the third
	// would fall behind the timeout of 20 s.
	secondsToNextTry *= INTERVAL_GROWTH;
	CallIn(&RequestRetry::Retry, secondsToNextTry);
	sendRequest();
}

void RequestRetry::ShowSlow() { MessageTip::ShowText(MessageTip::WEAK_NETWORK); }

// Tells the player on the next screen that the connection has failed, and goes back.
void RequestRetry::GiveUp()
{
	// OnDestroy clears the member.
	Callback<void()> leave = goBack;
	MessageTip::ShowOnNextScreen("string_networkconnfail");
	Destroy(Ref<RequestRetry>(this));
	leave();
}

REFLECT(RequestRetry, Component) {}
}

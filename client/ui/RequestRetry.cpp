/*
 * Repeats a screen's request until End is called, and leads the player back when the time is up or
 * he presses the back key.
 */
#include "RequestRetry.h"

#include "BackKey.h"
#include "MessageTip.h"
#include "View.h"

namespace Rivu {
namespace {
	constexpr float RETRY_INTERVAL = 6, TIMEOUT = 25;
}

void RequestRetry::Wait(Ref<Node> screen, const Callback<void()> &ask, const Callback<void()> &back, const Text &word)
{
	// A screen has one retry at a time; a second Wait replaces the first with its timers and
	// callbacks.
	End(screen);
	Ref<RequestRetry> retry = screen->Add<RequestRetry>();
	retry->ask = ask;
	retry->back = back;
	retry->word = word;
	// Asks again after 6, 12, 18 and 24 seconds, then gives up at 25. The first request is the
	// caller's own.
	retry->CallEvery(&RequestRetry::Ask, RETRY_INTERVAL, RETRY_INTERVAL);
	retry->CallIn(&RequestRetry::GiveUp, TIMEOUT);
	BackKey::RegisterBackKey({retry.Get(), &RequestRetry::GiveUp});
}

void RequestRetry::End(Ref<Node> screen)
{
	if(Ref<RequestRetry> retry = screen->Get<RequestRetry>())
		DestroyNow(retry);
}

void RequestRetry::OnDestroy()
{
	BackKey::DelBackKey({this, &RequestRetry::GiveUp});
	ask = back = nullptr;
}

void RequestRetry::Ask()
{
	Log::Warning("No answer yet for " + node->name);
	ask();
}

// The word is said on the screen that he comes to.
void RequestRetry::GiveUp()
{
	// Copied first, because OnDestroy clears `back`.
	Callback<void()> lead = back;
	MessageTip::TellNext(word);
	Destroy(Ref<RequestRetry>(this));
	lead();
}

REFLECT(RequestRetry, Component) {}
}

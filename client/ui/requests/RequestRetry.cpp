#include "RequestRetry.h"

#include "client/View.h"
#include "client/ui/tips/MessageTip.h"
#include "client/ui/windows/BackKey.h"

namespace Rivu {
void RequestRetry::StartRetrying(Ref<Node> screen, const Callback<void()> &ask, const Callback<void()> &back, BackKeyRole backKey)
{
	StopRetrying(screen);
	Ref<RequestRetry> retry = screen->Add<RequestRetry>();
	retry->ask = ask;
	retry->back = back;
	retry->CallIn(&RequestRetry::SendRequest, retry->interval);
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
	BackKey::DelBackKey({this, &RequestRetry::GiveUp});
	ask = back = nullptr;
}

void RequestRetry::SendRequest()
{
	constexpr float INTERVAL_GROWTH = 1.5f;
	Log::Warning("No answer yet for " + node->name);
	CallIn(&RequestRetry::SendRequest, interval *= INTERVAL_GROWTH);
	ask();
}

void RequestRetry::ShowSlow() { MessageTip::ShowText(MessageTip::WEAK_NETWORK); }

// Tells the player on the next screen that the connection has failed, and goes back.
void RequestRetry::GiveUp()
{
	// OnDestroy clears the member.
	Callback<void()> goBack = back;
	MessageTip::ShowOnNextScreen("string_networkconnfail");
	Destroy(Ref<RequestRetry>(this));
	goBack();
}

REFLECT(RequestRetry, Component) {}
}

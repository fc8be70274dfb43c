#include "RequestRetry.h"

#include "client/View.h"
#include "client/ui/tips/MessageTip.h"
#include "client/ui/windows/BackKey.h"
#include "client/ui/windows/Popup.h"

namespace Rivu {
namespace {
	// Tells the player what has become of the request that a button has sent.
	class PressedRequest : public Component {
	public:
		void OnStart() override
		{
			CallIn(&PressedRequest::OnSlow, RequestRetry::SLOW_SECONDS);
			CallIn(&PressedRequest::OnTimeout, RequestRetry::TIMEOUT_SECONDS);
		}

		void OnFrame() override
		{
			if(RequestTracker::IsChainPending(request)) {
				windowCount = Popup::GetListViewCount();
				return;
			}
			const bool isExplained = MessageTip::IsShown() || Popup::GetListViewCount() != windowCount;
			if(RequestTracker::IsRefused(request) && !isExplained)
				MessageTip::ShowText("string_fail_exception");
			Destroy(node);
		}

		void OnSlow()
		{
			Log::Warning("No answer yet to a button");
			MessageTip::ShowText(MessageTip::WEAK_NETWORK);
		}

		void OnTimeout()
		{
			MessageTip::ShowText("string_networkconnfail");
			Destroy(node);
		}

		RequestId request = 0;
		int windowCount = Popup::GetListViewCount();
	};

	REFLECT(PressedRequest, Component) {}
}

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

void RequestRetry::WatchPressedRequest(RequestId request)
{
	if(RequestTracker::IsChainPending(request))
		NewNode("PressedRequest")->Add<PressedRequest>()->request = request;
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

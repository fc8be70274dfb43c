/*
 * Follows the request of one press from a node of its own, and shows a toast when the answer is
 * slow, missing or an unexplained refusal. Watch creates the node only while the request is
 * pending; OnFrame removes it after the answer, or OnTimeout without one.
 */
#include "PressedRequest.h"

#include "RequestRetry.h"
#include "client/View.h"
#include "client/ui/tips/MessageTip.h"
#include "client/ui/windows/Popup.h"

namespace Rivu {
void PressedRequest::Watch(RequestId request)
{
	if(!RequestTracker::IsChainPending(request))
		return;
	Ref<PressedRequest> watcher = NewNode("PressedRequest")->Add<PressedRequest>();
	watcher->request = request;
	watcher->windowCountBeforeAnswer = Popup::GetListViewCount();
}

void PressedRequest::OnStart()
{
	CallIn(&PressedRequest::OnSlow, RequestRetry::SLOW_SECONDS);
	CallIn(&PressedRequest::OnTimeout, RequestRetry::TIMEOUT_SECONDS);
}

void PressedRequest::OnFrame()
{
	if(RequestTracker::IsChainPending(request)) {
		// Renewed in each pending frame, so that only windows that open or close with the answer
		// count: 2 before and 3 after mean that a window explains the refusal.
		windowCountBeforeAnswer = Popup::GetListViewCount();
		return;
	}
	const bool isExplained = MessageTip::IsShown() || Popup::GetListViewCount() != windowCountBeforeAnswer;
	if(RequestTracker::IsRefused(request) && !isExplained)
		MessageTip::ShowText("string_fail_exception");
	Destroy(node);
}

void PressedRequest::OnSlow()
{
	Log::Warning("No answer yet to a button");
	MessageTip::ShowText(MessageTip::WEAK_NETWORK);
}

void PressedRequest::OnTimeout()
{
	MessageTip::ShowText("string_networkconnfail");
	Destroy(node);
}

REFLECT(PressedRequest, Component) {}
}

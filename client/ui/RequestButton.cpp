/*
 * Ties a button to the request that its press sends. Call and Send put a RequestButton on the
 * button's node and hand it the request, and OnFrame then keeps the button locked until the
 * request has ended.
 */
#include "RequestButton.h"

#include "AtStart.h"
#include "RequestRetry.h"

namespace Rivu {
AT_START
{
	Button::click = [](Ref<Button> pressed) { RequestButton::Call(pressed, [=] { pressed->onClick.Call(); }); };
}

bool RequestButton::Send(Ref<Node> button, const std::function<void()> &request)
{
	Ref<RequestButton> sender = button->GetOrAdd<RequestButton>();
	bool isSent = sender->pending.Send(request);
	sender->OnFrame();
	return isSent;
}

// The button may be destroyed by the action.
void RequestButton::Call(Ref<Button> pressed, const std::function<void()> &action)
{
	// Set only while the action runs, so that code within it can tell which button is being
	// pressed.
	now = pressed;
	int number = RequestTracker::Watch(action);
	now = nullptr;
	RequestRetry::WatchPressedRequest(number);
	if(!pressed || !RequestTracker::IsOnceOnly(number))
		return;
	Ref<RequestButton> sender = pressed->node->GetOrAdd<RequestButton>();
	sender->pending = PendingRequest(number);
	// Called directly so that the lock holds at once and not from the next frame on.
	sender->OnFrame();
}

void RequestButton::OnFrame()
{
	// The end of the lock moves along while the request is pending: if it ends at 10.0, the button
	// is free at about 10.3.
	constexpr double LOCK_SECONDS = 0.3;
	if(pending.IsPending())
		lockEndTime = Time::RealTime() + LOCK_SECONDS;
	node->Get<Button>()->isPending = Time::RealTime() < lockEndTime;
}

REFLECT(RequestButton, Component) {}
}

/*
 * Runs the click handlers of buttons under the RequestTracker, so that a request they send can
 * lock the button. RunAsPressed and Send both leave the request in `pending`, from which
 * UpdateLock derives the lock in each frame.
 */
#include "RequestButton.h"

#include "PressedRequest.h"
#include "client/core/AtStart.h"

using namespace std;

namespace Rivu {
AT_START
{
	Button::runClick = [](Ref<Button> pressed) { RequestButton::RunAsPressed(pressed, [=] { pressed->onClick.Call(); }); };
}

bool RequestButton::Send(Ref<Node> button, const function<void()> &request)
{
	Ref<RequestButton> sender = button->GetOrAdd<RequestButton>();
	const bool isSent = sender->pending.Send(request);
	sender->UpdateLock();
	return isSent;
}

void RequestButton::RunAsPressed(Ref<Button> button, const function<void()> &action)
{
	// The destructor restores the outer button even when the action throws, so that presses can
	// nest.
	struct Press {
		explicit Press(const Ref<Button> &button) : outer(exchange(pressed, button)) {}
		~Press() { pressed = outer; }
		const Ref<Button> outer;
	};

	const RequestId request = RequestTracker::Watch([&] {
		const Press press(button);
		action();
	});
	PressedRequest::Watch(request);
	// The button may be destroyed by the action.
	if(!button || !RequestTracker::IsOpenOnceOnly(request))
		return;
	Ref<RequestButton> sender = button->node->GetOrAdd<RequestButton>();
	sender->pending = PendingRequest(request);
	sender->UpdateLock();
}

void RequestButton::UpdateLock()
{
	constexpr double LOCK_SECONDS = 0.3;
	if(pending.IsPending())
		lockEndTime = Time::RealTime() + LOCK_SECONDS;
	// The end moves along while the request is pending: one that ends at 10 s frees the button at
	// about 10.3 s.
	node->Get<Button>()->isPending = Time::RealTime() < lockEndTime;
}

REFLECT(RequestButton, Component) {}
}

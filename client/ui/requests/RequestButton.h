#pragma once

#include "client/net/PendingRequest.h"
#include "engine/ui/Button.h"

namespace Rivu {
// Locks a button until the request that it sent has ended: answered, refused, lost with the connection, or timed out. Every button
// whose press sends an OnceOnly request has this by itself, also when a MessageBox asks first. Code that sends such a request without a
// press names the button:
//
//     void Gift::OnTimeOver() { RequestButton::Send(btnTake, [&] { NetSender::ClaimGift(id); }); }
class RequestButton : public Component {
public:
	// Sends nothing and returns false while the button's last request is pending.
	static bool Send(Ref<Node> button, const std::function<void()> &request);
	static bool Send(Ref<Button> button, const std::function<void()> &request) { return Send(button->node, request); }

	// Runs the action as if the button had been pressed.
	static void RunAsPressed(Ref<Button> button, const std::function<void()> &action);
	// The button whose press is being handled, also while its question is being answered.
	static Ref<Button> Pressed() { return pressed; }

	void OnEnable() override { UpdateLock(); }
	void OnFrame() override { UpdateLock(); }

private:
	void UpdateLock();

	static inline Ref<Button> pressed;
	PendingRequest pending;
	// The lock lasts a little longer than the request, so that the second half of a double tap sends nothing. In real time.
	double lockEndTime = 0;
};
}

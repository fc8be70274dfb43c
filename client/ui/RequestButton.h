#pragma once

#include "Button.h"
#include "PendingRequest.h"

namespace Rivu {
// Holds a button down until what it has asked the server for has ended: answered, refused, lost with the connection, or timed
// out. Every button has it by itself whose press sends something OnceOnly, at once or when the player has agreed in a
// MessageBox; nobody has to hold or release it. What is sent otherwise names its button:
//
//     void Gift::OnTimeOver() { RequestButton::Send(btnTake, [&] { NetSender::TakeGift(id); }); }
class RequestButton : public Component {
public:
	// False while its last request is pending; nothing is sent then.
	static bool Send(Ref<Node> button, const std::function<void()> &request);
	static bool Send(Ref<Button> button, const std::function<void()> &request) { return Send(button->node, request); }

	// Does that as if the button had been pressed for it.
	static void Call(Ref<Button> pressed, const std::function<void()> &action);
	// The one that is being pressed.
	static inline Ref<Button> now;

	void OnEnable() override { OnFrame(); }
	void OnFrame() override;

private:
	static const bool isHeard;

	PendingRequest pending;
	// What its answer changes may take a moment, and the second half of a double tap is not for that.
	double restsUntil = 0;
};
}

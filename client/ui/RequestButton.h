#pragma once

#include "Button.h"
#include "PendingRequest.h"

namespace Rivu {
// A button that asks the server for something. It stays down until its request has ended, and is free again then: answered,
// refused, lost with the connection, or timed out. Nobody has to release it.
//
//     void Gift::OnBtnTake() { RequestButton::Send(btnTake, [&] { NetSender::TakeGift(id); }); }
class RequestButton : public Component {
public:
	// False while its last request is pending; nothing is sent then.
	static bool Send(Ref<Node> button, const std::function<void()> &request);
	static bool Send(Ref<Button> button, const std::function<void()> &request) { return Send(button->node, request); }

	void OnEnable() override { OnFrame(); }
	void OnFrame() override;

private:
	PendingRequest pending;
};
}

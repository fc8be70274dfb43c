#include "RequestButton.h"

namespace Rivu {
bool RequestButton::Send(Ref<Node> button, const std::function<void()> &request)
{
	Ref<RequestButton> sender = button->GetOrAdd<RequestButton>();
	bool isSent = sender->pending.Send(request);
	sender->OnFrame();
	return isSent;
}

void RequestButton::OnFrame() { node->Get<Button>()->isPending = pending.IsOn(); }

REFLECT(RequestButton, Component) {}
}

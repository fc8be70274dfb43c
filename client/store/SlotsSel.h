#pragma once

#include "PayChannel.h"
#include "client/ui/windows/WindowBase.h"

namespace NS_SLOTS {
// The player selects here how to pay, if both ways are open: in the phone's store or on a web page.
class SlotsSel : public WindowBase {
public:
	// False when the window cannot open.
	static bool Open(const PayChannel::Order &order);
	void OnStart() override;
	void OnBtnHuawei();
	void OnBtnVx();
	void OnBtnClose() { CloseWindow(); }

	Ref<Node> vx_bg, goods;
	Ref<Label> textName, textPrice;

private:
	// None once the player has selected, so that a second tap pays nothing.
	std::optional<PayChannel::Order> order;
};
}

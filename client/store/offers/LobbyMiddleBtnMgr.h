#pragma once

#include "engine/scene/Component.h"

namespace NS_SLOTS {
// The buttons beside the coins: the store, and the current offer if there is one.
class LobbyMiddleBtnMgr : public Component {
public:
	void OnStart() override;
	void RefreshBtnState();
	void OnBtnBuy() { OpenStore(); }
	void OnBtnLeft() { OpenStore(); }
	void OnBtnRight();

	Ref<Node> smallBuyBtn, bigBuyBtn, tagGift;
	Ref<Label> text_big, text_left, text_right;

private:
	void OpenStore();
};
}

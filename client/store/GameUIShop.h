#pragma once

#include "Component.h"

namespace Rivu {
// The way from the table into the store. It has a notice while free coins wait there.
class GameUIShop : public Component {
public:
	void OnStart() override { OnGoldGift({}); }
	void OnBtnShop();
	void OnGoldGift(Args);

	Ref<Node> noticeShop;
};
}

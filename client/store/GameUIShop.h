#pragma once

#include "Component.h"

namespace Rivu {
// The table's button that leads into the store. It has a notice while free coins wait there.
class GameUIShop : public Component {
public:
	void OnStart() override { OnGoldGift({}); }
	void OnBtnShop();
	void OnGoldGift(Args);

	Ref<Node> noticeShop;
};
}

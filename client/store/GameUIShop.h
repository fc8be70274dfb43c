#pragma once

#include "Component.h"

namespace Rivu {
// The store's button at a table. It shows a hint while free coins can be collected there.
class GameUIShop : public Component {
public:
	void OnStart() override { OnGoldGift({}); }
	void OnBtnShop();
	void OnGoldGift(Args);

	Ref<Node> noticeShop;
};
}

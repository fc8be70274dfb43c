#pragma once

#include "engine/scene/Component.h"

namespace Rivu {
// The store's button at a table. It shows a hint while free coins can be collected there.
class GameUIShop : public Component {
public:
	void OnStart() override { ShowNotice(); }
	void OnBtnShop();
	void OnGoldGift(Args) { ShowNotice(); }

	Ref<Node> noticeShop;

private:
	void ShowNotice();
};
}

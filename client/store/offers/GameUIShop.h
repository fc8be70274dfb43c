#pragma once

#include "engine/scene/Component.h"

namespace Rivu {
// The store's button at a table. It has a red dot while free coins can be claimed there.
class GameUIShop : public Component {
public:
	void OnStart() override { ShowDot(); }
	void OnBtnShop();
	void ShowDot();

	Ref<Node> noticeShop;
};
}

#pragma once

#include "engine/scene/Component.h"

namespace Rivu {
// Shows the exact coins and diamonds, for tests.
class GameUITestChip : public Component {
public:
	void OnEnable() override { Show(); }
	void Show();

	Ref<LabelBase> textChip, textDiamond;
};
}

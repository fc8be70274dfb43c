// Beside the reels: how many spins there have been on the way to the one on which all gold frames turn wild.
#pragma once

#include "Component.h"
#include "Slots.h"

namespace NS_FORTUNE_WILD {
using namespace NS_SLOTS;

class RezivivEdodGameTip : public Component {
public:
	void OnEnable() override { ModifyGameTipCurLabel({}); }
	void ModifyGameTipCurLabel(Args);
	void ModifyGameTipVisible(bool visible) { node->SetActive(visible); }

	Ref<Lettering> CurLabel;
	Ref<Animator> anim;
};
}

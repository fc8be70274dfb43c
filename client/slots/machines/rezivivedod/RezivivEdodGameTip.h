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
	// Says where those frames are that he has left with another bet.
	Ref<Animator> tips;
	Ref<Lettering> tipsText;

private:
	void TellOfFrames(int64_t at);

	// What is shown, and the bet with the frames that were told of.
	int count = 0;
	int64_t bet = 0, waiting = 0;
};
}

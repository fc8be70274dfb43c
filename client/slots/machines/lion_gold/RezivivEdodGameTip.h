#pragma once

#include "client/slots/messages/Slots.h"
#include "engine/scene/Component.h"

namespace NS_FORTUNE_WILD {
using namespace NS_SLOTS;

// Counts the spins beside the reels of Lion Gold, up to the spin on which all gold frames turn wild.
class RezivivEdodGameTip : public Component {
public:
	void OnEnable() override { ShowCount(); }
	void ModifyGameTipCurLabel() { ShowCount(); }
	void ModifyGameTipVisible(bool visible) { node->SetActive(visible); }

	Ref<LabelBase> CurLabel;
	Ref<Animator> anim;
	// Reminds the player of gold frames that were left at another bet.
	Ref<Animator> tips;
	Ref<LabelBase> tipsBet;

private:
	void ShowCount();
	void ShowFramesTip(int64_t otherBet);

	// The displayed count, and the bet that it belongs to.
	int count = 0;
	int64_t bet = 0;
	// The bet that `tips` reminds of, once it does.
	std::optional<int64_t> remindedBet;
};
}

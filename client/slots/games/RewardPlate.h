#pragma once

#include "engine/scene/Component.h"

namespace NS_SLOTS {
// A plate that shows a multiple of the bet, or a special reward for a negative number. Each variant is named after its number;
// from 0 up it also stands for all numbers up to the next variant.
class RewardPlate : public Component {
public:
	void OnStart() override { Refresh(multiple); }
	void Refresh(int newMultiple);

	SharedList<Ref<Node>> variants;
	// What the multiple pays at the current bet.
	Ref<LabelBase> payout;
	Ref<Animator> anim;
	// Of the bet, or the number of a special reward. A template may set it.
	int multiple = 0;
};
}

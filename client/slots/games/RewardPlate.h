#pragma once

#include "engine/scene/Component.h"

namespace NS_SLOTS {
// A plate that shows a multiple of the bet, or a special reward for a negative number. Each plate is named after its number;
// from 0 up it also stands for all numbers up to the next plate.
class RewardPlate : public Component {
public:
	void OnStart() override { Refresh(multiple); }
	void Refresh(int newMultiple);

	List<Ref<Node>> plates;
	Ref<LabelBase> number;
	Ref<Animator> anim;
	// The number on the plate. A template may set it.
	int32_t multiple = 0;
};
}

// What hangs above a reel: coins on a plate that tells how many they are, free games, or the wheel.
#pragma once

#include "Component.h"

namespace NS_SLOTS {
class VadudodAvuzRewardSymbol : public Component {
public:
	// A multiple of the bet, or a Reward of the machine.
	void Refresh(int multiple);

	List<Ref<Node>> plates;
	Ref<Lettering> T_num;
	Ref<Animator> anim;
};
}

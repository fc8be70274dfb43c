// A reward on a plate: so many times the bet, or something else when its number lies below 0. Each plate is named after
// the number that it stands for; one above 0 stands for all up to the next one, too.
#pragma once

#include "Component.h"

namespace NS_SLOTS {
class RewardPlate : public Component {
public:
	void OnStart() override { Refresh(multiple); }
	void Refresh(int multiple);
	int Multiple() const { return multiple; }

	List<Ref<Node>> plates;
	Ref<Lettering> number;
	Ref<Animator> anim;
	// A template may say it.
	int32_t multiple = 0;
};

// What the jackpots of a machine are worth with the present bet. Each is a child that bears its name, and has a number.
class JackpotPlates : public Component {
public:
	void OnStart() override { RefreshJackpotText({}); }
	void RefreshJackpotText(Args);
};
}

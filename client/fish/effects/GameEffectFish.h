#pragma once

#include "Component.h"

namespace Rivu {
// Chooses what is to be seen of a fish by its kind: the show of a special one that has come, its announcement before
// that, and how a caught one dies, by the codes that the fish table has for it.
class GameEffectFish : public Component {
public:
	// Whether there is one for that code.
	static bool HasDieEffect(int code);

	void OnEventFishNew(Args args);
	void OnEventSpecialFishEnter(Args args);
	void OnEventFishCatch(Args args);
	void OnEventFishBodyExplode(Args args);
};
}

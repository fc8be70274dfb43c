#pragma once

#include "Component.h"

namespace Rivu {
// Plays the effects for each kind of fish: announcement, show, and the death effects that the fish table lists.
class GameEffectFish : public Component {
public:
	// Whether the fish table may use this `dieEffect` code.
	static bool HasDieEffect(int code);

	void OnEventFishNew(Args args);
	void OnEventSpecialFishEnter(Args args);
	void OnEventFishCatch(Args args);
	void OnEventFishBodyExplode(Args args);
};
}

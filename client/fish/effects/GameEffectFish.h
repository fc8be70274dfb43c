#pragma once

#include "Component.h"

namespace Rivu {
// Shows how a fish dies, by the codes that the fish table has for it.
class GameEffectFish : public Component {
public:
	void OnEventFishCatch(Args args);
};
}

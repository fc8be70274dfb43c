#pragma once

#include "Component.h"

namespace Rivu {
// Lets what a catch brings fly to whoever has caught it, by the fish's own effects.
class GameEffectDrop : public Component {
public:
	void OnEventCatchSuccess(Args args);
};
}

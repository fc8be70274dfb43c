#pragma once

#include "engine/scene/Component.h"

namespace Rivu {
// Plays the wings' animation from the start: opening, then beating.
class UIWing : public Component {
public:
	void Loop();
};
}

#pragma once

#include "Component.h"

namespace Rivu {
// Plays the wings' animation from the start: opening, then beating.
class UIWing : public Component {
public:
	void Loop();
};
}

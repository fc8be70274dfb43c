#pragma once

#include "Component.h"

namespace Rivu {
// Shows wings from their beginning: they open, then beat.
class UIWing : public Component {
public:
	void Loop();
};
}

#pragma once

#include "engine/scene/Node.h"

namespace Engine {
// The fingers on the screen, and the mouse. In each step they call the hooks of the components that they touch.
class Fingers {
public:
	// Whether a finger that came down on the node is still down.
	static bool ArePressing(Ref<Node> node);
	// The press of this finger has done its work already, as a long one does: its release clicks nothing.
	static void EndPress(int finger);
};
}

// The shell of the game, in every scene: it opens the content, and moves on what no scene may miss.
#pragma once

#include "Component.h"

namespace Rivu {
class Shell : public Component {
public:
	// Once a run.
	static void Start();
	void OnFrame() override;
};
}

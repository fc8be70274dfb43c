#pragma once

#include "engine/scene/Node.h"

namespace Rivu {
// Watches the entrances of bosses and the lands of the player's own shows: nothing of the table may lie over them for longer than a moment.
class SceneReport {
public:
	// Call this in each frame.
	void Inspect();
	// Returns what has lain over a scene and was not returned before, a line each.
	Text TakeFaults();

private:
	float secondsToNextLook = 0;
	// For how many seconds each node has been there.
	std::unordered_map<Ref<Node>, float> seconds;
	// By the node's path.
	std::map<Text, Text> faults;
};
}

#pragma once

#include "engine/scene/Node.h"

namespace Rivu {
// How a show takes its place at the table: what is in its way steps aside, or goes. TableStage knows who is there.
struct ShowEntry {
	// The player's own show takes the stage if it is free, and the panels there step aside.
	static void TakeStage(Ref<Node> show);
	// A show takes the middle of the table, and earlier wins go.
	static void TakeMiddle(Ref<Node> show);
};
}

#pragma once

#include "engine/scene/Node.h"

namespace Rivu {
// Where the golden pig is at home: the player who has caught him sees him drop into it, and his machine rise there.
struct PigTreasury {
	// The machine with the pig beside it.
	static constexpr Vec2 MACHINE_SIZE{960, 480};

	// Covers the table while no other show runs.
	static Ref<Node> Open(Ref<Node> parent);
	// The middle of the ground on which they stand.
	static Vec2 Ground();
	// The largest for which the screen has room.
	static float MachineScale();
};
}

#pragma once

#include "engine/scene/Component.h"

namespace NS_SLOTS {
// Effects of the machines between places on the screen.
struct MachineEffects {
	// Flies a copy of `original` between two places on the screen, where it fades out.
	static void Fly(Ref<Node> original, Ref<Node> parent, Vec3 from, Vec3 to, float seconds);
	// Throws a copy in an arc: up first, then across.
	static void FlyInArc(Ref<Node> original, Ref<Node> parent, Vec3 from, Vec3 to, float seconds);
	// A place just below a sum, where flying effects end without covering its digits.
	static Vec3 PositionBelow(Ref<Node> sum);
	// Stretches a horizontal picture between two places of its parent.
	static void Stretch(Ref<Node> bar, Vec3 from, Vec3 to);
	// Shows one of the machine's effects for a second at a place on the screen.
	static void Burst(const Text &name, Ref<Node> parent, Vec3 point);
};

// A horizontal bolt. Strike stretches it between two places on the screen; its own clip fades it out.
class LightningEffect : public Component {
public:
	void Strike(Vec3 from, Vec3 to);
};
}

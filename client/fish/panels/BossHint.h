#pragma once

#include "client/fish/places/TableSpot.h"
#include "engine/scene/Component.h"

namespace Rivu {
// Keeps a hint about a boss right beside it, wherever it swims, and points at it. While something bursts there, it is hidden.
class BossHint : public Component {
public:
	// The boss's place while it swims.
	static const TableSpot *Find(int fishId);
	// Whether the whole boss has swum in, between the columns of buttons.
	static bool IsInView(int fishId);

	void OnLateFrame() override;

	int fishId = 0;

private:
	// 1 at the right of the boss, -1 at its left; 0 before the first frame.
	float side = 0;
	float lift = 0, wantedLift = 0;
	float alpha = 0;
};
}

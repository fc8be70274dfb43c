// Nodes that turn by themselves.
#pragma once

#include "engine/scene/Component.h"

namespace Rivu {
// Turns its node on and on.
class EffectRotate : public Component {
public:
	void OnFrame() override;
	void Pause() { isPause = true; }
	void Resume() { isPause = false; }

	// The angles for a sixtieth of a second.
	Vec3 rotate;
	bool isPause = false;
};

// Turns its node to any angle, so that no two hits look the same.
class BulletRandomRotate : public Component {
public:
	void OnStart() override;
};
}

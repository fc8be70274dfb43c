#pragma once

#include "engine/scene/Component.h"

namespace Rivu {
// Passes the positions of two moving nodes to its material.
class FishMask : public Component {
public:
	void OnStart() override;
	void OnLateFrame() override;

	Ref<Node> target1, target2;

private:
	Ref<Renderer> render;
};
}

#pragma once

#include "Component.h"

namespace Rivu {
// Shows its material where two nodes are, wherever they go.
class FishMask : public Component {
public:
	void OnStart() override;
	void OnLateFrame() override;

	Ref<Node> target1, target2;

private:
	Ref<Renderer> render;
};
}

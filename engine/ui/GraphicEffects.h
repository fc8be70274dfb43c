// Effects on the graphic of the same node.
#pragma once

#include "engine/scene/Component.h"

namespace Engine {
// Draws the graphic on its node once more below, in one colour and shifted.
class Shadow : public Component {
public:
	Shadow() { drawingRole = DrawingRole::DECORATES; }
	void OnDrawBelow(Painter &painter) override;

	Color color{0, 0, 0, 0.5f};
	Vec2 offset{2, -2};
};

// Burns its node with all that lies on it, as one picture, from the edges inwards, until nothing is left.
class Dissolve : public Component {
public:
	void Play();
	void OnFrame() override;

	float duration = 1;
	// Seconds until the graphic catches fire.
	float delay = 0;
	// Two pictures with different grains burn with different holes.
	float grain = 0;

private:
	// From -delay on. None while it does not play.
	std::optional<float> playedSeconds;
};
}

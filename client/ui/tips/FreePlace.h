#pragma once

#include "engine/scene/Node.h"

namespace Rivu {
// Finds a place on the screen for a short message, where it covers neither a text nor a button.
class FreePlace {
public:
	// Collects everything that the player reads and presses, except the message itself and things below the shade of a window.
	explicit FreePlace(const Node &message);

	// The middle of the nearest free place to `wanted`. On a full screen, the place with the least CoverCost.
	Vec2 Nearest(Vec2 wanted, Vec2 size) const;
	// What it costs to cover that area: most for buttons, hardly any for titles, 0 in a free place.
	float CoverCost(Vec2 middle, Vec2 size) const;
	// The buttons below that box; also the texts, unless the screen has no free place for the box.
	std::vector<Ref<Node>> CoveredBy(const Node &box) const;

	// The rectangle of a text's letters, in pixels from the lower left corner.
	static Rect LettersOf(const LabelBase &text);

private:
	// A text or a button, in pixels.
	struct Obstacle {
		Ref<Node> node;
		Rect area;
		bool isButton;

		float Weight() const;
	};

	void AddObstaclesOf(Ref<Node> node, const Node &message, Rect mask);
	void AddObstacle(const Obstacle &obstacle, const Rect &mask);

	std::vector<Obstacle> obstacles;
};
}

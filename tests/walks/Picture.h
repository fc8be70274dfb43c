#pragma once

#include "engine/render/DrawOrder.h"
#include "engine/ui/Graphic.h"

namespace Rivu {
// A picture or a text on the screen, with its place in pixels.
struct Drawn {
	Ref<Graphic> graphic;
	Rect place;
	// A later one lies above.
	DrawOrder order;

	// What lies below the shade of a window, of a great win or of a land is out of sight.
	bool IsShade() const;
};

// Lists all that can be seen well, the lowest first.
class Picture {
public:
	Picture();
	// Whether there is a shade. Only what lies above it stays in the list.
	bool CutAtShade();

	static float AreaOf(const Rect &area) { return std::max(area.Width(), 0.f) * std::max(area.Height(), 0.f); }
	static Rect PlaceOf(const Node &node);

	std::vector<Drawn> all;

private:
	void Add(Ref<Node> node, DrawOrder order, float alpha);
};
}

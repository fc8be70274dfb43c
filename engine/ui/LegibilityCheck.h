// Hears how large each text comes out on the screen, in units, and by how much it is wider than its place.
#pragma once

namespace Engine {
class Lettering;

struct LegibilityCheck {
	static inline std::function<void(const Lettering &text, float size, float beyond)> onDrawn;
};
}

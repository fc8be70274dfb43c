// For tests: reports for each drawn text its size on the screen, in units, and by how much it is wider than its rectangle.
#pragma once

namespace Engine {
class Lettering;

struct LegibilityCheck {
	static inline std::function<void(const Lettering &text, float size, float beyond)> onDrawn;
};
}

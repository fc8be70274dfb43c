#pragma once

namespace Engine {
class LabelBase;

// For tests: reports for each drawn text its size on the screen, in units, and by how much it is wider than its rectangle.
struct LegibilityCheck {
	static inline std::function<void(const LabelBase &text, float fontSize, float excessWidth)> onDrawn;
};
}

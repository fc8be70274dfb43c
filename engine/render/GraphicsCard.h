#pragma once

namespace Engine {
// The abilities of the graphics card, for code that has a simpler fallback.
class GraphicsCard {
public:
	static bool HasEffects() { return hasEffects; }
	// For tests: whether pictures can be drawn through a material.
	static void SetEffects(bool on) { hasEffects = on; }
	// Pictures have eight bits for each colour, on all devices.
	static constexpr bool HAS_HALF_FLOAT = false;

private:
	static inline bool hasEffects = true;
};
}

#pragma once

namespace Rivu {
// The screen for which scenes are designed, in pixels.
struct Const {
	static constexpr int DESIGN_WIDTH = 1136, DESIGN_HEIGHT = 640;
};
}

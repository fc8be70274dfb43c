#pragma once

namespace Engine {
// A value that changes with time as somebody drew it: keys, and how steeply the line comes and goes at each.
// It has a value for every moment: outside its keys it stays, begins anew, or runs to and fro.
class TimeCurve {
public:
	enum Mode { HOLD, REPEAT, PING_PONG };
	struct Key { float time, value, in = 0, out = 0; };

	TimeCurve() = default;
	// In the order of their times.
	TimeCurve(std::vector<Key> keys, Mode before = HOLD, Mode after = HOLD);
	float At(double time) const;

private:
	std::vector<Key> keys;
	Mode before = HOLD, after = HOLD;
};
}

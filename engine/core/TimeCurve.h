#pragma once

namespace Engine {
// A value over time, as an artist drew it: keys with incoming and outgoing slopes.
// Outside its keys the curve holds, repeats, or goes back and forth.
class TimeCurve {
public:
	enum Mode { HOLD, REPEAT, PING_PONG };
	struct Key {
		float time, value, in = 0, out = 0;
	};

	TimeCurve() = default;
	// The keys have to be in the order of their times.
	TimeCurve(std::vector<Key> sortedKeys, Mode before = HOLD, Mode after = HOLD);
	float At(double time) const;

private:
	std::vector<Key> keys;
	Mode before = HOLD, after = HOLD;
};
}

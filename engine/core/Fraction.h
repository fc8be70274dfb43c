#pragma once

namespace Engine {
// A number from 0 to 1: others are clamped, and NaN becomes 0.
class Fraction {
public:
	Fraction(float f = 0) : value(f > 0 ? std::min(f, 1.f) : 0) {}
	operator float() const { return value; }

private:
	float value;
};
}

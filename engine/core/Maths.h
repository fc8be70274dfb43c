// Conversions of numbers that C++ leaves undefined when they do not fit, and the arithmetic of movements and angles.
#pragma once

#include "Vec.h"

namespace Engine {
// Rounds toward zero. NaN and numbers out of range give 0: progress bars divide by totals of 0.
int32_t ToInt32(double number);
int64_t ToInt64(double number);
// Drops the high 32 bits.
constexpr int32_t Low32(int64_t number) { return int32_t(uint32_t(uint64_t(number))); }
// Throws when the number does not fit.
int32_t Narrow32(int64_t number);

template <class T> T Clamp(T value, std::type_identity_t<T> least, std::type_identity_t<T> most)
{
	if(value < least)
		return least;
	return most < value ? most : value;
}

// The next value on a smooth way to a moving target, which it reaches after about `settleSeconds`. Keeps the velocity for the next call.
template <class T> T SmoothDamp(T value, T target, T &velocity, float settleSeconds, float frameSeconds)
{
	// A spring without overshoot.
	const float stiffness = 2 / std::max(settleSeconds, 0.0001f);
	const float decay = std::exp(-stiffness * frameSeconds);
	const T distance = value - target;
	const T push = (velocity + distance * stiffness) * frameSeconds;
	velocity = (velocity - push * stiffness) * decay;
	return target + (distance + push) * decay;
}

// Eases a part of a way, from 0 to 1, in and out.
constexpr float SmoothStep(float part) { return part * part * (3 - 2 * part); }

inline float Distance(Vec2 a, Vec2 b) { return (a - b).Length(); }
inline float Distance(Vec3 a, Vec3 b) { return (a - b).Length(); }
// In degrees, from 0 to 180.
float Angle(Vec3 a, Vec3 b);
// In degrees, from -180 to 180; anticlockwise is positive.
float SignedAngle(Vec2 a, Vec2 b);
}

// Arithmetic without undefined behaviour: what C++ leaves open has one defined result here, or throws.
#pragma once

#include "Error.h"
#include "Vec.h"

namespace Engine {
// Rounds toward zero. NaN and numbers out of range give 0: progress bars divide by totals of 0.
int32_t ToInt32(double number);
int64_t ToInt64(double number);
// Drops the high 32 bits.
constexpr int32_t Low32(int64_t number) { return int32_t(uint32_t(uint64_t(number))); }
// Throws when the number does not fit.
int32_t Narrow32(int64_t number);

// Rounds toward zero; the remainder has the sign of the dividend.
template <std::integral A, std::integral B> auto Div(A a, B b) -> decltype(a / b)
{
	if(b == 0)
		throw DivideError("division by 0");
	using N = decltype(a / b);
	if constexpr(std::is_signed_v<N>) {
		if(b == B(-1))
			return N(0 - std::make_unsigned_t<N>(a));
	}
	return a / b;
}

template <std::integral A, std::integral B> auto Mod(A a, B b) -> decltype(a % b)
{
	if(b == 0)
		throw DivideError("remainder of a division by 0");
	if constexpr(std::is_signed_v<B>) {
		if(b == B(-1))
			return 0;
	}
	return a % b;
}

template <class T> T Clamp(T value, std::type_identity_t<T> least, std::type_identity_t<T> most)
{
	if(value < least)
		return least;
	return most < value ? most : value;
}

// Moves smoothly toward a moving target and reaches it after about `time` seconds.
template <class T> T SmoothDamp(T value, T target, T &velocity, float time, float seconds)
{
	// A spring without overshoot.
	const float stiffness = 2 / std::max(time, 0.0001f);
	const float decay = std::exp(-stiffness * seconds);
	const T distance = value - target;
	const T push = (velocity + distance * stiffness) * seconds;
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

#include "Maths.h"

#include "Error.h"

using namespace std;

namespace Engine {
namespace {
	template <class N> N Truncate(double number)
	{
		// The smallest value that is too large. It is a power of two, and so exact as a double.
		constexpr double LIMIT = -double(numeric_limits<N>::min());
		number = trunc(number);
		return number >= -LIMIT && number < LIMIT ? N(number) : 0;
	}
}

int32_t ToInt32(double number) { return Truncate<int32_t>(number); }
int64_t ToInt64(double number) { return Truncate<int64_t>(number); }

int32_t Narrow32(int64_t number)
{
	if(number != Low32(number))
		throw RangeError(to_string(number) + " does not fit into 32 bits");
	return Low32(number);
}

float Angle(Vec3 a, Vec3 b)
{
	a = a.Unit();
	b = b.Unit();
	return a == Vec3() || b == Vec3() ? 0 : acos(Clamp(a.Dot(b), -1, 1)) / RADIANS;
}

float SignedAngle(Vec2 a, Vec2 b) { return atan2(a.x * b.y - a.y * b.x, a.x * b.x + a.y * b.y) / RADIANS; }
}

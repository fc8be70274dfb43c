/*
 * Holds two sets of stateless helpers: geometry in the plane, and format checks for phone numbers,
 * codes, passwords and identity numbers. The checks of identity numbers match a pattern first,
 * because their later steps take characters from fixed positions.
 */
#include "Utils.h"

#include "Regex.h"

using namespace std;

namespace Rivu {
void Utils::Clamp(Vec2 &v, Vec2 min, Vec2 max)
{
	v = {std::min(std::max(v.x, min.x), max.x), std::min(std::max(v.y, min.y), max.y)};
}

float Utils::DistanceSquared(Vec2 pt1, Vec2 pt2)
{
	Vec2 way = pt1 - pt2;
	return way.x * way.x + way.y * way.y;
}

void Utils::Rotate(Vec2 &v, Vec2 pt, float angle)
{
	// Taken before v is written, as both new coordinates need both old ones. A quarter turn of (1,
	// 0) about the origin gives (0, 1).
	Vec2 off = v - pt;
	float c = cos(angle), s = sin(angle);
	v = {pt.x + c * off.x - s * off.y, pt.y + s * off.x + c * off.y};
}

bool Utils::GetIntersectPoint(Vec2 a, Vec2 b, Vec2 c, Vec2 d, Vec2 &pt)
{
	Vec2 ab = b - a, cd = d - c, ca = a - c;
	float den = ab.x * cd.y - ab.y * cd.x;
	if(den == 0)
		return false;
	float u = (ab.x * ca.y - ab.y * ca.x) / den, t = (ca.y * cd.x - ca.x * cd.y) / den;
	if(!(u >= 0 && u <= 1 && t >= 0 && t <= 1))
		return false;
	pt = a + ab * t;
	return true;
}

bool Utils::GetIntersectPoint(Vec2 a, Vec2 b, Vec2 dir1, Vec2 center, float radius, Vec2 &pt)
{
	// The diameter at right angles to dir1, which has to have length 1. AB must reach this line: a
	// way that ends before it is no hit, even if it ends inside the circle.
	Vec2 across = Vec2{dir1.y, -dir1.x} * radius, at;
	if(!GetIntersectPoint(a, b, center + across, center - across, at))
		return false;
	pt = at - dir1 * sqrt(max(radius * radius - DistanceSquared(center, at), 0.f));
	return true;
}

void Utils::GetCubicBezierVertices(Vec3 origin, Vec2 control1, Vec2 control2, Vec3 destination, int segments, List<Vec3> path)
{
	float step = 1 / float(segments), t = 0;
	for(int i = 0; i < segments; ++i, t += step) {
		// The weights of the four points add up to 1: at t = 0.5 they are 0.125, 0.375, 0.375 and
		// 0.125. Only x and y follow them; z runs evenly from origin to destination.
		float s = 1 - t, a = s * s * s, b = 3 * s * s * t, c = 3 * s * t * t, d = t * t * t;
		path.Add({a * origin.x + b * control1.x + c * control2.x + d * destination.x, a * origin.y + b * control1.y + c * control2.y + d * destination.y,
			origin.z + (destination.z - origin.z) * (float(i) / float(segments))});
	}
	path.Add(destination);
}

namespace {
	bool Fits(const Text &text, const char *pattern) { return bool(Regex(pattern).First(text)); }

	bool HasRegion(const Text &id)
	{
		static const set<Text> regions{"11", "12", "13", "14", "15", "21", "22", "23", "31", "32", "33", "34", "35", "36", "37", "41", "42", "43", "44", "45", "46",
			"50", "51", "52", "53", "54", "61", "62", "63", "64", "65", "71", "81", "82", "91"};
		return regions.contains(id.substr(0, 2));
	}

	bool IsDate(const Text &text, const char *pattern)
	{
		// Parsing serves as the test: an Error means no date, while other exceptions pass through.
		try {
			DateTime::Parse(text, pattern);
			return true;
		}
		catch(const Error &) {
			return false;
		}
	}
}

bool Utils::CheckPhoneNumberFormat(const Text &phoneNum) { return Fits(phoneNum, "^[1]+[3-9]+\\d{9}"); }
bool Utils::CheckIsNumber(const Text &strNumber) { return Fits(strNumber, "^[0-9]*$"); }
bool Utils::CheckVerificationCodeFormat(const Text &strNumber) { return Fits(strNumber, "^\\d{6}$"); }
bool Utils::CheckPasswordFormat(const Text &strNumber) { return Fits(strNumber, "^[0-9a-zA-Z]{6,20}$"); }
// The two lookaheads demand at least one letter and one digit; CheckPasswordFormat accepts either
// kind alone.
bool Utils::CheckResetPasswordFormat(const Text &strNumber) { return Fits(strNumber, "^(?=.*?[a-zA-Z])(?=.*?[0-9])[a-zA-Z0-9]{6,20}$"); }

bool Utils::CheckIDCard18(const Text &id)
{
	if(!Fits(id, "^[1-9][0-9]{16}[0-9xX]$") || !HasRegion(id) || !IsDate(id.substr(6, 8), "yyyyMMdd"))
		return false;
	constexpr int WEIGHTS[] = {7, 9, 10, 5, 8, 4, 2, 1, 6, 3, 7, 9, 10, 5, 8, 4, 2};
	int sum = 0;
	for(size_t i = 0; i < 17; ++i)
		sum += (id[i] - '0') * WEIGHTS[i];
	// The weighted sum modulo 11 picks the expected last character: remainder 0 wants 1, remainder
	// 2 wants x, in either case, and remainder 10 wants 2.
	return "10x98765432"[sum % 11] == (id[17] == 'X' ? 'x' : id[17]);
}

bool Utils::CheckIDCard15(const Text &id)
{
	// The year has two digits here: 850317 is checked as 19850317.
	return Fits(id, "^[1-9][0-9]{14,17}$") && HasRegion(id) && IsDate("19" + id.substr(6, 6), "yyyyMMdd");
}
}

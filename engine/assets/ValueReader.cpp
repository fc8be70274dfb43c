/*
 * Converts the short notations of templates into points, vectors and method calls.
 */
#include "ValueReader.h"

using namespace std;

namespace Engine {
optional<Vec2> ReadPoint(const Text &words)
{
	static const unordered_map<Text, Vec2> known{
		{"left", {-0.5f, 0}},
		{"right", {0.5f, 0}},
		{"top", {0, 0.5f}},
		{"bottom", {0, -0.5f}},
		{"centre", {}},
	};

	// Starts in the centre, and each word moves it by half the size: "left top" gives (0, 1). An
	// unknown word voids the whole point.
	Vec2 point{0.5f, 0.5f};
	istringstream in(words);
	for(Text word; in >> word;) {
		auto it = known.find(word);
		if(it == known.end())
			return nullopt;
		point = point + it->second;
	}
	return point;
}

Vec3 ReadVec(const Yaml &yaml, float z)
{
	// A single number fills all three axes; `z` serves only lists of two.
	if(!yaml.IsList())
		return {yaml.As<float>(), yaml.As<float>(), yaml.As<float>()};
	return {yaml[0].As<float>(), yaml[1].As<float>(), yaml.Items().size() > 2 ? yaml[2].As<float>() : z};
}

MethodCall ReadCall(const Text &call)
{
	const size_t open = call.find('(');
	if(open == Text::npos)
		return {.method = call};

	const Text method = call.substr(0, open);
	const Text argument = call.substr(open + 1, call.rfind(')') - open - 1);
	char *end;
	const long integer = strtol(argument.c_str(), &end, 10);
	// A number must use up the whole argument: "Spin(3)" passes an integer, "Spin(0.5)" a real
	// number, and "Spin(fast)" a text.
	if(!*end)
		return {.method = method, .args = {Variant(int(integer))}};
	const double real = strtod(argument.c_str(), &end);
	return {.method = method, .args = *end ? Args{Variant(argument)} : Args{Variant(real)}};
}
}

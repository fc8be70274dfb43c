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

Vec3 ReadVec(const Yaml &y, float rest)
{
	if(!y.IsList())
		return {y.As<float>(), y.As<float>(), y.As<float>()};
	return {y[0].As<float>(), y[1].As<float>(), y.Items().size() > 2 ? y[2].As<float>() : rest};
}

Args ReadCall(Text &call)
{
	size_t open = call.find('(');
	if(open == Text::npos)
		return {};
	Text argument = call.substr(open + 1, call.rfind(')') - open - 1);
	call.resize(open);
	char *end;
	long number = strtol(argument.c_str(), &end, 10);
	if(!*end)
		return {Variant(int(number))};
	double part = strtod(argument.c_str(), &end);
	return *end ? Args{Variant(argument)} : Args{Variant(part)};
}
}

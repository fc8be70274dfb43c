/*
 * Turns the YAML of an animation clip into a Clip. ReadClip goes through the keys of one clip,
 * stores plain settings and hands transitions, events and curves to their own readers; a key it
 * does not know is taken as a curve. Only when all keys are read does it settle the length and
 * then cut curves into steps, because both need the complete clip. Unreadable conditions and times
 * end in an exception.
 */
#include "ClipReader.h"

#include "Styles.h"
#include "ValueReader.h"
#include "engine/core/Limits.h"
#include "engine/reflect/Class.h"

using namespace std;

namespace Engine {
namespace {
	// Reads a transition such as "end, isOpen, !isMember, state = 2, count > 3".
	ClipTransition ReadTransition(const Text &to, const Text &words)
	{
		ClipTransition exit{.to = to};
		istringstream in(words);
		for(Text part; getline(in, part, ',');) {
			istringstream pieces(part);
			// A word alone asks whether the parameter is set: whether it is not 0.
			ClipTransition::Condition c;
			pieces >> c.parameter;
			if(c.parameter == "end") {
				exit.atEnd = true;
				continue;
			}

			if(c.parameter[0] == '!') {
				c.parameter.erase(0, 1);
				c.comparison = ClipTransition::EQUAL;
			}
			else if(char sign = 0; pieces >> sign) {
				// The parameter ends at the first blank, so "count > 3" gives "count", '>' and 3.
				// The cast below needs enumerators with the codes of these four characters.
				if(!(pieces >> c.value) || Text("=!<>").find(sign) == Text::npos)
					throw ParseError("no condition: " + part);
				c.comparison = ClipTransition::Comparison(sign);
			}
			exit.conditions.push_back(c);
		}
		return exit;
	}

	float ReadTime(const Text &key)
	{
		char *end;
		const float time = strtof(key.c_str(), &end);
		// "0.5s" fails because something is left over. An empty key leaves nothing over and needs
		// its own check.
		if(key.empty() || *end)
			throw ParseError("no time: " + key);
		return time;
	}

	Curve ReadCurve(const Text &key, const Yaml &yaml)
	{
		const size_t dot = key.rfind('.');
		// The last dot splits the key: "anchor.scale" is the property scale of the path "anchor".
		// Without a dot, npos + 1 wraps to 0 and the whole key is the property.
		Curve curve{.path = dot == Text::npos ? "" : key.substr(0, dot), .property = PropertyNamed(key.substr(dot + 1)), .keys = {}};

		for(const auto &[time, value, line] : yaml.Entries()) {
			Curve::Key next{.time = ReadTime(time)};
			if(curve.property == Property::SPRITE)
				next.sprite = value.As<Text>();
			else if(curve.property == Property::ACTIVE)
				next.value.x = value.As<Text>() != "0" && value.As<Text>() != "false";
			else if(curve.property == Property::TINT) {
				Color c = Styles::ReadColor(value.As<Text>());
				next.value = {c.r, c.g, c.b};
			}
			// A single number turns in the plane of the screen.
			else if(curve.property == Property::ROTATION && !value.IsList())
				next.value = {0, 0, value.As<float>()};
			else
				next.value = ReadVec(value);
			curve.keys.push_back(next);
		}

		if(curve.keys.empty())
			throw ParseError(key + " has no keys");
		// InSteps and ReadClip take the last key as the end of the curve, in whatever order the
		// keys were written.
		ranges::sort(curve.keys, {}, &Curve::Key::time);
		return curve;
	}

	// Holds each pose until the next one, for slow motion: a screen is painted only when something on it has changed.
	vector<Curve::Key> InSteps(const Curve &curve, int steps, bool isSmooth)
	{
		constexpr float JUMP_SECONDS = 0.0001f;
		const float length = curve.keys.back().time;
		// Written as a negation so that a length that is not a number is refused too.
		if(!(length * float(steps) <= Limits::CLIP_POSES))
			throw RangeError("too many steps");

		vector<Curve::Key> held;
		// The extra 1 lets the loop reach the end: 0.55 seconds at 10 steps give 0, 0.1 and so on
		// to 0.5, then 0.55.
		for(int i = 0; float(i) < length * float(steps) + 1; ++i) {
			const float time = min(float(i) / float(steps), length);
			const Vec3 value = curve.At(time, isSmooth);
			if(!held.empty() && held.back().value == value)
				continue;
			// Repeats the old pose just before the new one, so that the curve jumps instead of
			// gliding: a change at 0.1 gives keys at 0.0999 and 0.1.
			if(!held.empty())
				held.push_back({.time = time - JUMP_SECONDS, .value = held.back().value});
			held.push_back({.time = time, .value = value});
		}
		return held;
	}

	void ReadEvents(Clip &clip, const Yaml &yaml)
	{
		for(const auto &[moment, calls, line] : yaml.Entries()) {
			// Several events at the same time are written as a list.
			for(const Yaml &each : calls.IsList() ? calls.Items() : vector{calls}) {
				const auto [method, args] = ReadCall(each.As<Text>());
				const float time = ReadTime(moment);
				// Inserting behind events of the same time keeps their order and leaves the latest
				// event last, as ReadClip expects.
				clip.events.insert(ranges::upper_bound(clip.events, time, {}, &ClipEvent::time),
					{.time = time, .method = method, .argument = args});
			}
		}
	}

	Obj<StateBehaviour> MakeBehaviour(const Text &name)
	{
		Class *type = Class::ByName(name);
		const Obj<Shared> made = type ? type->Create() : nullptr;
		Obj<StateBehaviour> behaviour(dynamic_cast<StateBehaviour *>(made.Get()));
		if(!behaviour)
			throw NoneError(name + " is no behaviour of a state");
		return behaviour;
	}
}

Obj<Clip> ReadClip(const Text &name, const Yaml &yaml)
{
	constexpr int MAX_STEPS_PER_SECOND = 60, MAX_LAYER = 15;
	Obj<Clip> clip = New<Clip>();
	clip->name = name;

	int stepsPerSecond = 0;
	for(const auto &[key, value, line] : yaml.Entries()) {
		if(key == "length")
			clip->length = value.As<float>();
		else if(key == "loop")
			clip->loops = value.As<bool>();
		else if(key == "smooth")
			clip->isSmooth = value.As<bool>();
		else if(key == "stagger")
			clip->stagger = value.As<float>();
		else if(key == "stepsPerSecond")
			stepsPerSecond = clamp(value.As<int>(), 1, MAX_STEPS_PER_SECOND);
		else if(key == "layer")
			clip->layer = clamp(value.As<int>(), 0, MAX_LAYER);
		else if(key == "blend")
			clip->blend = value.As<float>();
		else if(key == "then")
			clip->transitions.push_back(ReadTransition(value.As<Text>(), "end"));
		else if(key == "to") {
			for(const auto &[to, conditions, line] : value.Entries())
				clip->transitions.push_back(ReadTransition(to, conditions.As<Text>()));
		}
		else if(key == "when")
			clip->startConditions = ReadTransition("", value.As<Text>()).conditions;
		else if(key == "behaviour")
			clip->behaviour = MakeBehaviour(value.As<Text>());
		else if(key == "events")
			ReadEvents(*clip, value);
		else
			clip->curves.push_back(ReadCurve(key, value));
	}

	// A written length is only a minimum, which later events and keys extend.
	if(!clip->events.empty())
		clip->length = max(clip->length, clip->events.back().time);
	for(const Curve &curve : clip->curves)
		clip->length = max(clip->length, curve.keys.back().time);
	// Comes after the lengths, because InSteps drops a last pose that equals the one before and so
	// may end a curve earlier. Sprites are left out, as it carries only numbers.
	for(Curve &curve : clip->curves) {
		if(stepsPerSecond > 0 && curve.property != Property::SPRITE && curve.property != Property::ACTIVE)
			curve.keys = InSteps(curve, stepsPerSecond, clip->isSmooth);
	}
	return clip;
}

void ReadClips(Clips &clips, const Yaml &yaml)
{
	for(const auto &[name, clip, line] : yaml.Entries())
		clips.push_back(ReadClip(name, clip));
}
}

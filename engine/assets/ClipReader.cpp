#include "ClipReader.h"

#include "Class.h"
#include "Styles.h"
#include "Words.h"

using namespace std;

namespace Engine {
namespace {
// "end, isOpen, !isMember, state = 2, count > 3"
ClipExit ReadExit(const Text &to, const Text &words)
{
	ClipExit exit{to, false, {}};
	istringstream in(words);
	for(Text part; getline(in, part, ','); ) {
		istringstream pieces(part);
		ClipExit::Condition c{{}, '!', 0};
		pieces >> c.parameter;
		if(c.parameter == "end") {
			exit.atEnd = true;
			continue;
		}
		if(c.parameter[0] == '!') {
			c.parameter.erase(0, 1);
			c.compare = '=';
		}
		else if(pieces >> c.compare && !(pieces >> c.value && Text("=!<>").find(c.compare) != Text::npos))
			throw ParseError("no condition: " + part);
		exit.conditions.push_back(c);
	}
	return exit;
}

Curve ReadCurve(const Text &key, const YAML::Node &yaml)
{
	size_t dot = key.rfind('.');
	Curve curve{dot == Text::npos ? "" : key.substr(0, dot), PropertyNamed(key.substr(dot + 1)), {}};
	for(const auto &k : yaml) {
		Curve::Key next{k.first.as<float>(), {}, {}};
		if(curve.property == Property::SPRITE)
			next.sprite = k.second.as<Text>();
		else if(curve.property == Property::ACTIVE)
			next.value.x = k.second.as<Text>() != "0" && k.second.as<Text>() != "false";
		else if(curve.property == Property::TINT) {
			Colour c = Styles::ReadColour(k.second.as<Text>());
			next.value = {c.r, c.g, c.b};
		}
		else
			next.value = ReadVec(k.second);
		curve.keys.push_back(next);
	}
	if(curve.keys.empty())
		throw ParseError(key + " has no keys");
	ranges::sort(curve.keys, {}, &Curve::Key::time);
	return curve;
}

Obj<StateBehaviour> MakeBehaviour(const Text &name)
{
	Class *c = Class::Named(name);
	Shared *made = c ? c->Create() : nullptr;
	Obj<StateBehaviour> behaviour(dynamic_cast<StateBehaviour *>(made));
	if(made)
		made->Release();
	if(!behaviour)
		throw NoneError(name + " is no behaviour of a state");
	return behaviour;
}
}

Obj<Clip> ReadClip(const Text &name, const YAML::Node &yaml)
{
	Obj<Clip> clip = New<Clip>();
	clip->name = name;
	for(const auto &entry : yaml) {
		Text key = entry.first.as<Text>();
		const YAML::Node &value = entry.second;
		if(key == "length")
			clip->length = value.as<float>();
		else if(key == "loop")
			clip->loops = value.as<bool>();
		else if(key == "smooth")
			clip->isSmooth = value.as<bool>();
		else if(key == "stagger")
			clip->stagger = value.as<float>();
		else if(key == "layer")
			clip->layer = clamp(value.as<int>(), 0, 15);
		else if(key == "blend")
			clip->blend = value.as<float>();
		else if(key == "then")
			clip->exits.push_back(ReadExit(value.as<Text>(), "end"));
		else if(key == "to")
			for(const auto &exit : value)
				clip->exits.push_back(ReadExit(exit.first.as<Text>(), exit.second.as<Text>()));
		else if(key == "when")
			clip->when = ReadExit("", value.as<Text>()).conditions;
		else if(key == "behaviour")
			clip->behaviour = MakeBehaviour(value.as<Text>());
		else if(key == "events")
			for(const auto &event : value) {
				// Several at one time stand in a list.
				YAML::Node calls = event.second;
				for(size_t i = 0; i < (calls.IsSequence() ? calls.size() : 1); ++i) {
					Text call = (calls.IsSequence() ? calls[i] : calls).as<Text>();
					Args argument = ReadCall(call);
					float time = event.first.as<float>();
					clip->events.insert(ranges::upper_bound(clip->events, time, {}, &ClipEvent::time), {time, call, argument});
				}
			}
		else
			clip->curves.push_back(ReadCurve(key, value));
	}
	if(!clip->events.empty())
		clip->length = max(clip->length, clip->events.back().time);
	for(const Curve &curve : clip->curves)
		clip->length = max(clip->length, curve.keys.back().time);
	return clip;
}

void ReadClips(Clips &clips, const YAML::Node &yaml)
{
	for(const auto &clip : yaml)
		clips.push_back(ReadClip(clip.first.as<Text>(), clip.second));
}
}

/*
 * Turns JSON banks into event descriptions and finds them by path. FindEvent first looks for the
 * exact path in the loaded banks, then builds a description from a wildcard and stores it in that
 * wildcard's bank, so the next search finds it directly. A found event holds its own reference to
 * the description, which therefore outlives Unload.
 */
#include "SoundBanks.h"

#include "AudioDevice.h"
#include "engine/core/JsonFields.h"

using namespace std;

namespace Engine {
namespace {
	// The events of each bank, by their paths.
	struct Banks {
		map<Text, map<Text, Obj<SoundEvent::Description>>> all;
	};

	auto &banks = Service<Banks>().all;

	// A pair gives both ends and a single number is used for both, so 0.6 becomes 0.6 to 0.6.
	// Without a value the range keeps its default.
	void ReadRange(const Json &in, const char *name, Range &range)
	{
		const Json value = in.At(name);
		if(value.IsArray())
			range = {value.At(0).As<float>(), value.At(1).As<float>()};
		else if(value)
			range = {value.As<float>(), value.As<float>()};
	}

	Obj<SoundEvent::Description> FindDescription(const Text &path)
	{
		for(const auto &[bank, events] : banks) {
			if(auto it = events.find(path); it != events.end())
				return it->second;
		}
		return nullptr;
	}

	// The longest wildcard that fits; each name that is asked for gets an event of its own.
	Obj<SoundEvent::Description> CreateFromWildcard(const Text &path)
	{
		// Length goes before bank order: "event:/catch_red" tries "event:/catch_red*", then
		// "event:/catch_re*" and so on down to "event:/catch_*", each in all banks.
		for(size_t end = path.size(); end > 0; --end) {
			for(auto &[bank, events] : banks) {
				// The source is read again because the default clip depends on the new path. The
				// wildcard stays as the entry, which is what the gap is counted by.
				if(auto wildcard = events.find(path.substr(0, end) + "*"); wildcard != events.end())
					return events[path] = New<SoundEvent::Description>(path, wildcard->first, wildcard->second->source);
			}
		}

		return nullptr;
	}
}

void SoundEvent::Parameter::Read(const Json &in)
{
	READ(in, clips, seek);
	ReadRange(in, "volume", volume);
	ReadRange(in, "pitch", pitch);
}

SoundEvent::Description::Description(Text eventPath, Text entryPath, const Json &in)
	: path(std::move(eventPath)), entry(std::move(entryPath)), source(in)
{
	READ(in, clips, loop, volume, fade, gap, othersVolume);
	ReadRange(in, "pitch", pitch);
	ReadRange(in, "reach", reach);

	if(const Json *all = in.Find("parameters")) {
		for(const Json::Member &m : all->Members()) {
			ReadValue(m.value, parameters.emplace_back());
			parameters.back().name = m.name;
		}
	}

	// "event:/music/table" plays "table". A path without a slash is taken whole, since npos + 1 is
	// 0.
	if(clips.empty())
		clips = {path.substr(path.rfind('/') + 1)};
}

bool SoundEvent::IsOneshot() const { return description && !description->loop && !IsSnapshot(); }
bool SoundEvent::Is3D() const { return description && description->reach.to > 0; }
bool SoundEvent::IsSnapshot() const { return description && description->IsSnapshot(); }

void SoundEvent::LoadSamples() const
{
	if(description) {
		for(const Text &name : description->clips) {
			if(Obj<AudioClip> clip = AudioClip::ByName(name))
				AudioDevice::Prepare(*clip);
		}
	}
}

bool SoundBanks::Load(const Text &bytes)
{
	return RunGuarded("bank", [&] {
		const Json bank = Json::ParseObject(bytes);
		map<Text, Obj<SoundEvent::Description>> events;
		// Events are gathered apart from the banks, so an error halfway leaves an older bank of
		// this name as it was.
		for(const Json::Member &m : bank.At("events").Members())
			events[m.name] = New<SoundEvent::Description>(m.name, m.name, m.value);

		banks[bank.At("name").ToText()] = events;
	});
}

void SoundBanks::Unload(const Text &name) { banks.erase(name); }

SoundEvent SoundBanks::FindEvent(const Text &path)
{
	// "fire" becomes "event:/fire", while "snapshot:/pause" has a prefix and stays.
	const Text full = path.find(":/") == Text::npos ? "event:/" + path : path;
	SoundEvent found;
	found.description = FindDescription(full);
	if(!found.description)
		found.description = CreateFromWildcard(full);
	return found;
}
}

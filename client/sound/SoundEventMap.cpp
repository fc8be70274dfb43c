/*
 * Builds the list of sound names and events from a document and searches it by name.
 */
#include "SoundEventMap.h"

using namespace std;

namespace FmodSound {
namespace {
	Obj<EventParam> EventOf(const Text &name)
	{
		Obj<EventParam> event = New<EventParam>();
		event->eventName = name.starts_with("event:/") ? name : "event:/" + name;
		return event;
	}
}

Obj<EventParam> FmodEventMapScriptable::GetSoundEventParam(const Text &voiceName) const
{
	// Exact names are tried first, so they win over a pattern that stands earlier in the list.
	for(const SoundEventItem &item : fmodEventMap) {
		if(item.soundName == voiceName)
			return item._event;
	}

	for(const SoundEventItem &item : fmodEventMap) {
		// With "catch_*", the name "catch_big" gives a new event "event:/catch_big".
		if(item.soundName.ends_with('*') && voiceName.starts_with(item.soundName.substr(0, item.soundName.size() - 1)))
			return EventOf(voiceName);
	}
	return nullptr;
}

void FmodEventMapScriptable::Read(const Json &in)
{
	READ(in, bankNames);
	for(const Json &sound : in.At("sounds").Items()) {
		if(!sound.IsObject()) {
			fmodEventMap.push_back({sound.ToText(), EventOf(sound.ToText())});
			continue;
		}
		Text soundName, eventName;
		READ_REQUIRED(sound, soundName);
		READ(sound, eventName);
		fmodEventMap.push_back({soundName, EventOf(eventName)});
		// Adds the transition flag and the parameter; the event name set above stays.
		ReadValue(sound, *fmodEventMap.back()._event);
	}
}
}

#include "SoundEventMap.h"

using namespace std;

namespace FmodSound {
Obj<EventParam> FmodEventMapScriptable::GetSoundEventParam(const Text &voiceName) const
{
	for(const SoundEventItem &item : fmodEventMap) {
		if(item.soundName == voiceName)
			return item._event;
	}

	for(const SoundEventItem &item : fmodEventMap) {
		if(item.soundName.ends_with('*') && voiceName.starts_with(item.soundName.substr(0, item.soundName.size() - 1))) {
			Obj<EventParam> event = New<EventParam>();
			event->eventName = voiceName;
			return event;
		}
	}
	return nullptr;
}

void FmodEventMapScriptable::Read(const Json &in)
{
	READ(in, bankNames);
	for(const Json &sound : in.At("sounds").Items()) {
		Obj<EventParam> event = New<EventParam>();
		Text soundName = sound.ToText();
		event->eventName = soundName;
		if(sound.IsObject()) {
			READ_REQUIRED(sound, soundName);
			ReadValue(sound, *event);
		}
		fmodEventMap.push_back({soundName, event});
	}
}
}

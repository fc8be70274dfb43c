#pragma once

#include "engine/core/JsonFields.h"

namespace FmodSound {
struct EventParam : Shared {
	// Keeps the current music and only changes its parameter.
	bool isTransition = false;
	// With the prefix "event:/", which a document may leave out.
	Text eventName;
	Text paramName;
	float paramValue = 0;
	void Read(const Json &in) { READ(in, isTransition, paramName, paramValue); }
};

struct SoundEventItem {
	Text soundName;
	Obj<EventParam> _event;
};

// Maps the game's sound names to events. In the document a plain name is the event of that name, and "catch_*"
// stands for all names that begin so:
//
//     { "bankNames": ["effects"], "sounds": ["fire", "catch_*", { "soundName": "shark", "eventName": "fish/shark" }] }
struct FmodEventMapScriptable : Shared {
	// None for an unknown name.
	Obj<EventParam> GetSoundEventParam(const Text &voiceName) const;
	void Read(const Json &in);

	std::vector<Text> bankNames;
	std::vector<SoundEventItem> fmodEventMap;
};
}

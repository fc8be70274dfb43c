// Sounds by event: the game names an event, and a bank decides what is heard. A bank is a JSON document:
//
//     { "name": "table", "events": {
//         "event:/fire": { "clips": ["fire_1", "fire_2"], "pitch": [0.96, 1.04], "volume": 0.6, "gap": 0.05 },
//         "event:/shark": { "reach": [2, 9] },
//         "event:/music/table": { "loop": true, "fade": 0.8, "parameters": { "boss": { "clips": ["calm", "boss"] } } },
//         "snapshot:/pause": { "othersVolume": 0.3 } } }
//
// An event without clips plays the clip of its own name, and "event:/catch_*" is for all events with this beginning. Within
// its "gap" an entry is heard only once, whichever of its events comes. Calls on a missing event or sound do nothing.
#pragma once

#include "engine/core/Json.h"
#include "engine/core/Range.h"
#include "engine/core/Shared.h"

namespace Engine {
class SoundEvent {
public:
	bool IsValid() const { return bool(description); }
	// Whether the sound ends by itself.
	bool IsOneshot() const;
	// Whether the sound depends on its distance to the listener.
	bool Is3D() const;
	bool IsSnapshot() const;
	// Preloads them; otherwise they are loaded lazily.
	void LoadSamples() const;

	// How the value of a parameter changes the sound.
	struct Parameter {
		Text name;
		// Value 0 plays the first one, value 1 the second.
		std::vector<Text> clips;
		// The sound's volume and pitch at value 0 and at value 1 of the parameter.
		Range volume{1, 1};
		Range pitch{1, 1};
		// How far the value moves in a second; 0 changes it at once.
		float seek = 0;
		void Read(const Json &in);
	};

	// An event as its bank describes it.
	struct Description : Shared {
		// Throws when the bank's entry is invalid.
		Description(Text eventPath, Text entryPath, const Json &in);

		Text path;
		// The entry of the bank that describes it: its path, or a wildcard.
		Text entry;
		std::vector<Text> clips;
		bool loop = false;
		float volume = 1;
		// Each play has a random pitch out of it.
		Range pitch{1, 1};
		// Seconds to fade out, or to fade from one clip to another.
		float fade = 0.3f;
		// Seconds until an event of this entry can be heard again.
		float gap = 0;
		// Full volume up to the first distance, silence from the last one on; 0 for sounds without a place.
		Range reach;
		// The volume of all other sounds while this snapshot plays.
		float othersVolume = 1;
		std::vector<Parameter> parameters;
		Json source;
		bool IsSnapshot() const { return path.starts_with("snapshot"); }
	};

private:
	friend class SoundBanks;
	friend class SoundInstance;
	Obj<Description> description;
};

class SoundBanks {
public:
	// False, with an error in the log, when the bank is invalid.
	static bool Load(const Text &bytes);
	// Frees the bank. Sounds that are playing go on.
	static void Unload(const Text &name);
	// The prefix "event:/" may be left out.
	static SoundEvent FindEvent(const Text &path);
};
}

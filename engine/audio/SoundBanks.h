// Sounds as events: the game says what happens, and a bank says what is heard. A bank is a JSON document:
//
//     { "name": "table", "events": {
//         "event:/fire": { "clips": ["fire_1", "fire_2"], "pitch": [0.96, 1.04], "volume": 0.6, "gap": 0.05 },
//         "event:/shark": { "reach": [2, 9] },
//         "event:/music/table": { "loop": true, "fade": 0.8, "parameters": { "boss": { "clips": ["calm", "boss"] } } },
//         "snapshot:/pause": { "lowers": 0.3 } } }
//
// An event without clips plays the clip of its own name, and "event:/catch_*" is for all that begin so. Within its "gap"
// a line is heard once, whichever of its events comes. All calls on an event or a sound that does not exist are ignored.
#pragma once

#include "Component.h"
#include "Sound.h"

namespace Engine {
class SoundInstance;

class SoundEvent {
public:
	bool IsValid() const { return bool(body); }
	// Whether it ends by itself.
	bool IsOneshot() const;
	// Whether it matters where it is heard.
	bool Is3D() const;
	bool IsSnapshot() const;
	// Preloads them; otherwise they are loaded lazily.
	void LoadSamples() const;
	SoundInstance Make() const;

	// What the value of a parameter does.
	struct Parameter {
		Text name;
		// Value 0 plays the first one, value 1 the second.
		std::vector<Text> clips;
		// At value 0 and at value 1.
		Vec2 volume{1, 1}, pitch{1, 1};
		// How much it moves in a second; 0 is at once.
		float seek = 0;
		void Read(const Json &in);
	};
	struct Body : Shared {
		Text path;
		std::vector<Text> clips;
		bool loop = false;
		float volume = 1;
		// A little different each time.
		Vec2 pitch{1, 1};
		// How long it takes to fade out, or over from one clip to another.
		float fade = 0.3f;
		// Seconds until a sound of the same line is heard again.
		float gap = 0;
		// Up to here it is heard in full, from there on not at all; none when it has no place.
		Vec2 reach;
		// What is left of all other sounds while this snapshot holds.
		float lowers = 1;
		std::vector<Parameter> parameters;
		Json source;
		// When its line was last heard; those that one line stands for share it.
		std::shared_ptr<int64_t> heard = std::make_shared<int64_t>(-Time::SECOND * 3600);
		void Read(const Json &in);
	};

private:
	friend class SoundBanks;
	Obj<Body> body;
};

// One sound of an event, which any number of holders share.
class SoundInstance {
public:
	enum State { PLAYING, STOPPING, STOPPED };

	bool IsValid() const;
	State GetState() const { return body ? body->state : STOPPED; }
	void Start();
	void Stop(bool fadeOut = true);
	void SetPaused(bool on);
	void SetVolume(float volume);
	void SetParameter(const Text &name, float value, bool ignoreSeek = false);
	void SetParameter(int id, float value, bool ignoreSeek = false);
	// Follows that node for as long as it is there.
	void Attach(Ref<Node> node);
	void Detach() { Attach(nullptr); }
	// Once it has stopped it is gone.
	void Release();
	void ClearHandle() { body = nullptr; }

private:
	friend class SoundBanks;
	friend class SoundEvent;

	struct Voice {
		Sound sound;
		float level = 1;
		bool leaves = false;
	};
	struct Body : Shared {
		void Choose();
		void Advance(int64_t micros, float left);

		Obj<SoundEvent::Body> event;
		State state = STOPPED;
		bool paused = false, released = false;
		float volume = 1, pitch = 1, level = 1;
		// One for each parameter: where it is, and where it goes.
		std::vector<Vec2> values;
		std::vector<Voice> voices;
		Text playing;
		Vec3 place;
		Ref<Node> node;
	};
	Obj<Body> body;
};

class SoundBanks {
public:
	// False, and a line in the log, when it is no bank.
	static bool Load(const Text &bytes, bool withSamples = false);
	// What it plays goes on.
	static void Unload(const Text &name);
	// With "event:/" before it or not.
	static SoundEvent FindEvent(const Text &path);
	// Where sounds are heard from; the newest one that is there.
	static void AddListener(Ref<Node> node);
	// Up to the present moment; once a frame it comes by itself.
	static void Update();

private:
	friend class SoundInstance;
	struct All;
	static All &all;
};
}

#pragma once

#include "Sound.h"
#include "SoundBanks.h"
#include "engine/scene/Component.h"

namespace Engine {
// A playing event. Copies share the same sound.
class SoundInstance {
public:
	enum State { PLAYING, STOPPING, STOPPED };

	SoundInstance() = default;
	// Invalid if the event is.
	explicit SoundInstance(const SoundEvent &event);

	// The node where sounds are heard. The last one added counts, as long as it exists.
	static void AddListener(Ref<Node> node);
	// Advances all sounds to the current time. Called once a frame.
	static void Update();

	bool IsValid() const;
	State GetState() const { return player ? player->state : STOPPED; }
	void Start();
	void Stop(bool fadeOut = true);
	void SetPaused(bool on);
	void SetVolume(float volume);
	float Volume() const { return player ? player->volume : 0; }
	// The seconds since the beginning of its clip.
	float Position() const;
	// Goes on from that second, and fades in.
	void SetPosition(float seconds);
	void SetParameter(const Text &name, float value);
	void SetParameter(int id, float value);
	// The sound follows the node as long as that exists.
	void Attach(Ref<Node> node);
	void Detach() { Attach(nullptr); }
	// The instance becomes invalid when it has stopped.
	void Release();

private:
	struct ClipVoice {
		Sound sound;
		// How much of the volume a fade leaves, from 0 to 1.
		float fadeLevel = 1;
		bool isFadingOut = false;
	};

	struct ParameterValue {
		const SoundEvent::Parameter *parameter;
		float current = 0;
		float target = 0;
	};

	// Plays the event. All copies of the instance share it.
	struct Player : Shared {
		explicit Player(const Obj<SoundEvent::Description> &event) : event(event)
		{
			for(const SoundEvent::Parameter &parameter : event->parameters)
				values.push_back({.parameter = &parameter});
		}

		void Begin();
		void Stop(bool fadeOut);
		void ChooseClip();
		// The volume and pitch that the parameters ask for, which move towards their targets.
		AudioDevice::VoiceSettings AdvanceParameters(float seconds);
		// Lowers the volume by the distance to the listener, and sets the side from which the sound comes.
		void ApplyDistance(AudioDevice::VoiceSettings &settings);
		// `snapshotVolume` is what the playing snapshots leave to all others.
		void Advance(int64_t micros, float snapshotVolume);

		Obj<SoundEvent::Description> event;
		State state = STOPPED;
		bool isPaused = false;
		bool isReleased = false;
		float volume = 1;
		float pitch = 1;
		// Falls from 1 to 0 while the sound stops.
		float fadeLevel = 1;
		std::vector<ParameterValue> values;
		// The clip that plays, and older ones that still fade out.
		std::vector<ClipVoice> voices;
		Text playingClip;
		Vec3 place;
		Ref<Node> node;
	};
	Obj<Player> player;

	// All that sounds, and where it is heard.
	struct Mixer;
	static Mixer &mixer;
};
}

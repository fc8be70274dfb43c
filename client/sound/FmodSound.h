#pragma once

#include "engine/audio/SoundInstance.h"

namespace FmodSound {
// Plays the events of sound banks, one at a time.
class FmodSoundStudioEmitter : public Component {
public:
	const Text &EventName() const { return Event; }
	// Stops the current event, unless it is a one-shot sound.
	void SetEventName(const Text &path);
	// Without a volume, the sound keeps that of the last one.
	void Play(std::optional<float> initVolume = std::nullopt);
	void Stop();
	void Pause() { instance.SetPaused(true); }
	void Reuse() { instance.SetPaused(false); }
	bool IsPlaying() const { return instance.GetState() != SoundInstance::STOPPED; }
	void SetVolume(float volume) { instance.SetVolume(volume); }
	float Volume() const { return instance.Volume(); }
	float Position() const { return instance.Position(); }
	void SetPosition(float seconds) { instance.SetPosition(seconds); }
	void SetParameter(const Text &name, float value) { instance.SetParameter(name, value); }

	void OnStart() override;
	void OnDestroy() override { Stop(); }

	Text Event;
	bool AllowFadeout = true;
	bool TriggerOnce = false;
	bool Preload = false;

private:
	SoundEvent eventDescription;
	SoundInstance instance;
	bool hasTriggered = false;
};
}

#pragma once

#include "AudioDevice.h"
#include "engine/scene/Time.h"

namespace Engine {
// A playing clip. It follows the game's clock, and the sound card only follows it: everything happens at the same time
// on a silent device, and in a test that runs ten seconds in an instant.
class Sound {
public:
	Sound() = default;
	explicit Sound(Obj<AudioClip> clip, bool loops = false) : clip(std::move(clip)), loops(loops) {}
	Sound(Sound &&other) noexcept { *this = std::move(other); }
	Sound &operator=(Sound &&other) noexcept;
	~Sound() { Silence(); }

	// Advances by a part of a frame, with new settings. False at the end.
	bool Advance(int64_t micros, const AudioDevice::VoiceSettings &settings);
	// Seconds that were played.
	float PlayedSeconds() const { return float(positionMicros / Time::SECOND); }
	// Goes on that many seconds after the beginning.
	void Seek(float seconds);

	// The sound is silent until the next Advance.
	void Silence();

	Obj<AudioClip> clip;
	bool loops = false;

private:
	std::optional<AudioDevice::Voice> voice;
	AudioDevice::VoiceSettings voiceSettings;
	double positionMicros = 0;
	// Where music has last fallen silent, or is to begin.
	double resumeMicros = 0;
};
}

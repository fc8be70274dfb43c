// A clip that is being played. It goes by the game's clock and the card only follows, so a silent device and
// a test that runs ten seconds in an instant hear the same as everybody.
#pragma once

#include "AudioDevice.h"
#include "Time.h"

namespace Engine {
class Sound {
public:
	Sound() = default;
	explicit Sound(Obj<AudioClip> clip, bool loops = false) : clip(std::move(clip)), loops(loops) {}
	Sound(Sound &&other) noexcept { *this = std::move(other); }
	Sound &operator=(Sound &&other) noexcept;
	~Sound() { Silence(); }

	// Its part of a frame, and how it is heard from now on. False when it is over.
	bool Advance(int64_t micros, const AudioDevice::VoiceSettings &tone);
	// Seconds of it.
	float Heard() const { return float(time / Time::SECOND); }
	// Until it goes on.
	void Silence() { AudioDevice::Stop(std::exchange(voice, 0)); }

	Obj<AudioClip> clip;
	bool loops = false;

private:
	AudioDevice::Voice voice = 0;
	AudioDevice::VoiceSettings heard;
	double time = 0;
};
}

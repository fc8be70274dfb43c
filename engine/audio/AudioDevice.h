#pragma once

#include "AudioClip.h"
#include "DeviceVoice.h"

namespace Engine {
// The sound card. Without one, or before it is opened, every call does nothing.
class AudioDevice {
public:
	using Voice = DeviceVoice;
	struct VoiceSettings {
		float volume = 1;
		float pitch = 1;
		// The side from which the sound comes: -1 is left, 1 is right.
		float pan = 0;
		bool operator==(const VoiceSettings &) const = default;
	};

	static bool Open();
	// Makes the sound ready, so that Play starts it at once.
	static void Prepare(const AudioClip &clip);
	// Starts `from` seconds after the beginning of the clip. Returns nothing when the sound cannot start yet; the caller then tries again.
	static std::optional<Voice> Play(const AudioClip &clip, bool loop, const VoiceSettings &settings, float from = 0);
	static void Set(Voice voice, const VoiceSettings &settings);
	static void Stop(Voice voice);
	// Pauses all sounds while the player is in another program.
	static void Pause(bool on);
};
}

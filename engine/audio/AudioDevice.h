// The sound card. Without one, or before it is opened, every call does nothing.
#pragma once

#include "AudioClip.h"

namespace Engine {
class AudioDevice {
public:
	// A sound that is being heard. When it has ended, its number means nothing any more.
	using Voice = uint64_t;
	struct Tone {
		float volume = 1, pitch = 1;
		// From -1, all left, to 1.
		float pan = 0;
		bool operator==(const Tone &) const = default;
	};

	static bool Open();
	// From that many seconds after its beginning.
	static Voice Play(const AudioClip &clip, bool loop, const Tone &tone, float from = 0);
	static void Set(Voice voice, const Tone &tone);
	static void Stop(Voice voice);
	// All that is heard waits while the player is elsewhere.
	static void Pause(bool on);
};
}

#pragma once

#include "AudioClip.h"
#include "DeviceVoice.h"

#include <AL/al.h>
#include <AL/alc.h>
#include <future>

namespace Engine {
// The opened device with its sources, which play sounds, and its buffers, which hold them. AudioDevice is for everybody else.
class AlDevice {
public:
	static constexpr int SAMPLE_RATE = 44100;

	struct Source {
		ALuint id;
		// How many sounds it has played.
		uint64_t playCount = 0;
	};

	// Without a format the device plays in its own.
	bool UseDevice(ALCdevice *opened, const ALCint *format);
	ALCdevice *Device() const { return device; }
	void Pause(bool on);
	bool IsPaused() const { return isPaused; }

	// Null when all are playing.
	Source *FindFreeSource();
	// The voice of the next sound that this source plays.
	DeviceVoice NextVoice(Source &source);
	// Null when the voice has ended, and its source plays another one.
	const Source *FindSource(DeviceVoice voice) const;
	// Starts making a sound that is not there yet.
	void Prepare(const AudioClip &clip) { GetOrMake(clip); }
	// The sound in the card's memory. Nothing while it is being made, if that takes longer than this wait. A sound that failed is made anew
	// by the next call.
	std::optional<ALuint> FindSound(const AudioClip &clip, std::chrono::seconds longestWait);

private:
	static constexpr int MAX_SOURCES = 64;

	struct Buffer {
		Obj<AudioClip> clip;
		// The work that makes the sound, then its number in the library. Nothing when the work has failed.
		std::variant<std::monostate, std::future<ALuint>, ALuint> sound;
		double lastHeardTime = 0;

		const ALuint *Id() const { return std::get_if<ALuint>(&sound); }
	};

	void Close();
	Buffer &GetOrMake(const AudioClip &clip);
	// May be called from any thread. 0 when the device was closed meanwhile.
	ALuint Upload(const std::function<AudioClip::Samples()> &read);
	void FreeUnused();

	ALCdevice *device = nullptr;
	bool isPaused = false;
	std::vector<Source> sources;
	std::unordered_map<const AudioClip *, Buffer> buffers;
	// Held by threads that upload a sound, and while the device is closed.
	std::mutex lock;
};
inline AlDevice &alDevice = Service<AlDevice>();
}

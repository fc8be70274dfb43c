#include "AlDevice.h"

#include "engine/core/ThreadPool.h"
#include "engine/scene/Time.h"

using namespace std;

namespace Engine {
namespace {
	// Shorter sounds are made in the frame that plays them.
	constexpr float INSTANT_SECONDS = 0.25f;
	// Longer ones are made on a thread of their own, and those between in the background.
	constexpr float MUSIC_SECONDS = 2;
	// How long a sound is kept after it was last heard.
	constexpr double UNUSED_SECONDS = 60;

	ALint StateOf(const AlDevice::Source &source)
	{
		ALint state;
		alGetSourcei(source.id, AL_SOURCE_STATE, &state);
		return state;
	}
}

bool AlDevice::UseDevice(ALCdevice *opened, const ALCint *format)
{
	constexpr float ALL_VOLUME = 0.7f;
	device = opened;
	if(!device)
		return false;

	// The library warns of devices that are still open at the end.
	atexit([] { alDevice.Close(); });
	if(!alcMakeContextCurrent(alcCreateContext(device, format)))
		return false;

	// Leaves room for many loud sounds at once, such as a boss, its catch and the music.
	alListenerf(AL_GAIN, ALL_VOLUME);

	for(int i = 0; i < MAX_SOURCES; ++i) {
		ALuint id;
		alGenSources(1, &id);
		if(alGetError() != AL_NO_ERROR)
			break;
		alSourcei(id, AL_SOURCE_RELATIVE, AL_TRUE);
		alSourcef(id, AL_ROLLOFF_FACTOR, 0);
		sources.push_back({id});
	}
	return true;
}

void AlDevice::Pause(bool on)
{
	isPaused = on;
	for(const Source &source : sources) {
		const ALint state = StateOf(source);
		if(on && state == AL_PLAYING)
			alSourcePause(source.id);
		else if(!on && state == AL_PAUSED)
			alSourcePlay(source.id);
	}
}

AlDevice::Source *AlDevice::FindFreeSource()
{
	auto free = ranges::find_if(sources, [](const Source &source) { return StateOf(source) != AL_PLAYING; });
	return free == sources.end() ? nullptr : &*free;
}

DeviceVoice AlDevice::NextVoice(Source &source) { return {.source = size_t(&source - sources.data()), .playCount = ++source.playCount}; }

const AlDevice::Source *AlDevice::FindSource(DeviceVoice voice) const
{
	const bool isPlaying = voice.source < sources.size() && sources[voice.source].playCount == voice.playCount;
	return isPlaying ? &sources[voice.source] : nullptr;
}

optional<ALuint> AlDevice::FindSound(const AudioClip &clip, chrono::seconds longestWait)
{
	Buffer &buffer = GetOrMake(clip);
	if(const ALuint *id = buffer.Id())
		return *id;
	if(get<future<ALuint>>(buffer.sound).wait_for(longestWait) == future_status::timeout)
		return nullopt;

	// Nothing is left when the work has ended with an error.
	auto made = get<future<ALuint>>(exchange(buffer.sound, monostate()));
	const ALuint id = made.get();
	if(!id)
		return nullopt;
	buffer.sound = id;
	return id;
}

void AlDevice::Close()
{
	lock_guard held(lock);
	sources.clear();
	ALCcontext *context = alcGetCurrentContext();
	alcMakeContextCurrent(nullptr);
	alcDestroyContext(context);
	alcCloseDevice(exchange(device, nullptr));
}

AlDevice::Buffer &AlDevice::GetOrMake(const AudioClip &clip)
{
	if(!buffers.contains(&clip))
		FreeUnused();
	Buffer &buffer = buffers[&clip];
	buffer.lastHeardTime = Time::RealTime();
	if(!holds_alternative<monostate>(buffer.sound))
		return buffer;

	buffer.clip = Obj<AudioClip>(const_cast<AudioClip *>(&clip));
	auto make = [read = clip.Reader()] { return alDevice.Upload(read); };
	if(clip.length < INSTANT_SECONDS)
		buffer.sound = async(launch::deferred, make);
	else if(clip.length < MUSIC_SECONDS)
		buffer.sound = ThreadPool::Run(make, ThreadPool::Urgency::URGENT);
	else
		buffer.sound = async(launch::async, make);
	return buffer;
}

ALuint AlDevice::Upload(const function<AudioClip::Samples()> &read)
{
	const AudioClip::Samples samples = read();
	lock_guard held(lock);
	if(!device)
		return 0;
	ALuint id = 0;
	alGenBuffers(1, &id);
	alBufferData(id, samples.channels == 2 ? AL_FORMAT_STEREO16 : AL_FORMAT_MONO16, samples.data.data(), ALsizei(samples.data.size() * 2),
		samples.rate);
	return id;
}

void AlDevice::FreeUnused()
{
	set<ALuint> used;
	for(const Source &source : sources) {
		const ALint state = StateOf(source);
		ALint buffer;
		alGetSourcei(source.id, AL_BUFFER, &buffer);
		if(state == AL_PLAYING || state == AL_PAUSED)
			used.insert(ALuint(buffer));
		else
			alSourcei(source.id, AL_BUFFER, 0);
	}

	for(auto &[clip, buffer] : buffers) {
		if(buffer.Id() && used.contains(*buffer.Id()))
			buffer.lastHeardTime = Time::RealTime();
	}

	erase_if(buffers, [](const auto &entry) {
		const Buffer &buffer = entry.second;
		// A sound that was prepared but not played yet stays.
		if(holds_alternative<future<ALuint>>(buffer.sound) || Time::RealTime() - buffer.lastHeardTime < UNUSED_SECONDS)
			return false;
		if(buffer.Id())
			alDeleteBuffers(1, buffer.Id());
		return true;
	});
}
}

#include "AudioDevice.h"

#include "Background.h"
#include "Recording.h"
#include "Time.h"

#include <AL/al.h>
#include <AL/alc.h>
#include <AL/alext.h>

using namespace std;

namespace Engine {
namespace {
	// In seconds. Shorter sounds than the first are made in the frame that plays them, longer ones than the second on a thread
	// of their own, and all others in the background.
	constexpr float INSTANT_SECONDS = 0.25f, MUSIC_SECONDS = 2;
	// Sounds that were not heard for so long are freed.
	constexpr double UNUSED_SECONDS = 60;
	constexpr int RATE = 44100;
	constexpr int MAX_SOURCES = 64;

	struct Card {
		struct Source {
			ALuint source;
			// How many sounds it has played: tells whether a voice is still its own.
			uint64_t turn = 0;
		};
		struct Buffer {
			Obj<AudioClip> clip;
			future<ALuint> making;
			ALuint number = 0;
			double lastHeard = 0;
		};

		ALCdevice *device = nullptr;
		bool isAway = false;
		// The recorded WAV file, and the list of its sounds.
		ofstream recording;
		ofstream names;
		int64_t recordedMicros = 0;
		vector<Source> sources;
		unordered_map<const AudioClip *, Buffer> buffers;

		Source *Find(AudioDevice::Voice voice)
		{
			size_t i = voice % MAX_SOURCES;
			return i < sources.size() && sources[i].turn == voice / MAX_SOURCES ? &sources[i] : nullptr;
		}

		static AudioDevice::Voice VoiceOf(uint64_t turn, size_t source) { return turn * MAX_SOURCES + source; }
		bool Use(ALCdevice *opened, const ALCint *format);
		void Close();
		Buffer &GetOrMake(const AudioClip &clip);
		ALuint Upload(const function<AudioClip::Samples()> &read);
		void FreeUnused();

		// Held by threads that upload a sound, and while the device is closed.
		mutex lock;
	};
	Card &card = Service<Card>();

	template <class T> T FindFunction(const char *name) { return reinterpret_cast<T>(alcGetProcAddress(nullptr, name)); }

	void WriteHead(ostream &out, uint32_t bytes)
	{
		constexpr uint32_t WAV_FORMAT[] = {16, 2 << 16 | 1, RATE, RATE * 4, 16 << 16 | 4};
		auto number = [&](uint32_t n) { out.write(reinterpret_cast<const char *>(&n), 4); };
		out.seekp(0) << "RIFF";
		number(bytes + 36);
		out << "WAVEfmt ";
		ranges::for_each(WAV_FORMAT, number);
		out << "data";
		number(bytes);
	}
}

bool AudioDevice::Open() { return card.Use(alcOpenDevice(nullptr), nullptr); }

bool Recording::Begin(const Text &file)
{
	constexpr ALCint WAV_FORMAT[] = {
		ALC_FORMAT_CHANNELS_SOFT, ALC_STEREO_SOFT, ALC_FORMAT_TYPE_SOFT, ALC_SHORT_SOFT, ALC_FREQUENCY, RATE, 0};
	auto open = FindFunction<LPALCLOOPBACKOPENDEVICESOFT>("alcLoopbackOpenDeviceSOFT");
	card.recording.open(file, ios::binary);
	card.names.open(file + ".txt");
	WriteHead(card.recording, 0);
	return card.recording && open && card.Use(open(nullptr), WAV_FORMAT);
}

void Recording::Advance(int64_t micros)
{
	if(!card.recording.is_open())
		return;
	static const auto render = FindFunction<LPALCRENDERSAMPLESSOFT>("alcRenderSamplesSOFT");
	const int64_t before = card.recordedMicros * RATE / Time::SECOND;
	card.recordedMicros += micros;
	const int64_t after = card.recordedMicros * RATE / Time::SECOND;
	// Each entry holds a sample of both channels.
	vector<uint32_t> samples(size_t(after - before));
	render(card.device, samples.data(), ALCsizei(samples.size()));
	card.recording.write(reinterpret_cast<const char *>(samples.data()), streamsize(samples.size() * 4));
	WriteHead(card.recording, uint32_t(after * 4));
	card.recording.seekp(0, ios::end);
}

void Recording::WriteName(const Text &what)
{
	if(card.names.is_open())
		card.names << double(card.recordedMicros) / 1e6 << '\t' << what << endl;
}

bool Card::Use(ALCdevice *opened, const ALCint *format)
{
	device = opened;
	if(!device)
		return false;

	// The library warns of devices that are still open at the end.
	atexit([] { card.Close(); });
	if(!alcMakeContextCurrent(alcCreateContext(device, format)))
		return false;

	// Leaves room for many loud sounds at once, such as a boss, its catch and the music.
	constexpr float ALL_VOLUME = 0.7f;
	alListenerf(AL_GAIN, ALL_VOLUME);

	for(int i = 0; i < MAX_SOURCES; ++i) {
		ALuint source;
		alGenSources(1, &source);
		if(alGetError() != AL_NO_ERROR)
			break;
		alSourcei(source, AL_SOURCE_RELATIVE, AL_TRUE);
		alSourcef(source, AL_ROLLOFF_FACTOR, 0);
		sources.push_back({source});
	}
	return true;
}

void Card::Close()
{
	lock_guard held(lock);
	sources.clear();
	ALCcontext *context = alcGetCurrentContext();
	alcMakeContextCurrent(nullptr);
	alcDestroyContext(context);
	alcCloseDevice(exchange(device, nullptr));
}

// May be called from any thread.
ALuint Card::Upload(const function<AudioClip::Samples()> &read)
{
	AudioClip::Samples samples = read();
	lock_guard held(lock);
	if(!device)
		return 0;
	ALuint number = 0;
	alGenBuffers(1, &number);
	alBufferData(number, samples.channels == 2 ? AL_FORMAT_STEREO16 : AL_FORMAT_MONO16, samples.data.data(),
		ALsizei(samples.data.size() * 2), samples.rate);
	return number;
}

void Card::FreeUnused()
{
	set<ALuint> used;
	for(const Source &s : sources) {
		ALint state, number;
		alGetSourcei(s.source, AL_SOURCE_STATE, &state);
		alGetSourcei(s.source, AL_BUFFER, &number);
		if(state == AL_PLAYING || state == AL_PAUSED)
			used.insert(ALuint(number));
		else
			alSourcei(s.source, AL_BUFFER, 0);
	}

	for(auto &[clip, buffer] : buffers)
		if(used.contains(buffer.number))
			buffer.lastHeard = Time::RealTime();

	erase_if(buffers, [&](const auto &entry) {
		const Buffer &buffer = entry.second;
		if(!buffer.number || Time::RealTime() - buffer.lastHeard < UNUSED_SECONDS)
			return false;
		alDeleteBuffers(1, &buffer.number);
		return true;
	});
}

// Starts making a sound that is not there yet.
Card::Buffer &Card::GetOrMake(const AudioClip &clip)
{
	if(!buffers.contains(&clip))
		FreeUnused();
	Buffer &buffer = buffers[&clip];
	buffer.lastHeard = Time::RealTime();
	if(!buffer.clip) {
		buffer.clip = Obj<AudioClip>(const_cast<AudioClip *>(&clip));
		auto make = [read = clip.Reader()] { return card.Upload(read); };
		if(clip.length < INSTANT_SECONDS)
			buffer.making = async(launch::deferred, make);
		else if(clip.length < MUSIC_SECONDS)
			buffer.making = Background::Run(make, true);
		else
			buffer.making = async(launch::async, make);
	}
	return buffer;
}

void AudioDevice::Prepare(const AudioClip &clip)
{
	if(card.device)
		card.GetOrMake(clip);
}

// Returns 0 when the sound cannot start yet; the caller then tries again.
AudioDevice::Voice AudioDevice::Play(const AudioClip &clip, bool loop, const VoiceSettings &tone, float from)
{
	if(card.isAway)
		return 0;
	for(size_t i = 0; i < card.sources.size(); ++i) {
		auto &[source, turn] = card.sources[i];
		ALint state;
		alGetSourcei(source, AL_SOURCE_STATE, &state);
		if(state == AL_PLAYING)
			continue;

		Card::Buffer &buffer = card.GetOrMake(clip);
		bool isNew = !buffer.number;
		if(isNew) {
			if(!buffer.making.valid() || buffer.making.wait_for(card.recording.is_open() ? 1min : 0s) == future_status::timeout)
				return 0;
			buffer.number = buffer.making.get();
		}

		Voice voice = Card::VoiceOf(++turn, i);
		alSourcei(source, AL_BUFFER, ALint(buffer.number));
		alSourcei(source, AL_LOOPING, loop);
		Set(voice, tone);

		// A sound that is a little late still plays from its beginning, and so does new music.
		constexpr float LATE_SECONDS = 0.2f;
		alSourcef(source, AL_SEC_OFFSET, from < LATE_SECONDS || (isNew && loop) ? 0 : from);
		alSourcePlay(source);
		Recording::WriteName(clip.name + '\t' + to_string(tone.volume) + '\t' + to_string(clip.length));
		return voice;
	}
	return 0;
}

void AudioDevice::Set(Voice voice, const VoiceSettings &tone)
{
	if(Card::Source *s = card.Find(voice)) {
		alSourcef(s->source, AL_GAIN, tone.volume);
		alSourcef(s->source, AL_PITCH, tone.pitch);
		alSource3f(s->source, AL_POSITION, tone.pan, 0, -sqrt(max(0.f, 1 - tone.pan * tone.pan)));
	}
}

void AudioDevice::Stop(Voice voice)
{
	if(Card::Source *s = card.Find(voice))
		alSourceStop(s->source);
}

void AudioDevice::Pause(bool on)
{
	card.isAway = on;
	for(const Card::Source &s : card.sources) {
		ALint state;
		alGetSourcei(s.source, AL_SOURCE_STATE, &state);
		if(on && state == AL_PLAYING)
			alSourcePause(s.source);
		else if(!on && state == AL_PAUSED)
			alSourcePlay(s.source);
	}
}
}

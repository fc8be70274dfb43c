#include "AudioDevice.h"

#include "Recording.h"

#include <future>

#include <AL/al.h>
#include <AL/alc.h>
#include <AL/alext.h>

using namespace std;

namespace Engine {
namespace {
	constexpr float LONG = 2;
	constexpr int RATE = 44100;

	struct Card {
		struct Mouth { ALuint source; uint64_t turn = 0; };
		// Music takes a moment to read, which is not the frame's.
		struct Buffer {
			Obj<AudioClip> clip;
			future<AudioClip::Samples> reading;
			ALuint number = 0;
		};

		ALCdevice *device = nullptr;
		bool isAway = false;
		// Into a file, and beside it what was heard.
		ofstream recording, names;
		int64_t recorded = 0;
		vector<Mouth> mouths;
		unordered_map<const AudioClip *, Buffer> buffers;

		Mouth *Find(AudioDevice::Voice voice)
		{
			size_t i = voice % 64;
			return i < mouths.size() && mouths[i].turn == voice / 64 ? &mouths[i] : nullptr;
		}

		bool Use(ALCdevice *opened, const ALCint *format);
		void Close();
	};
	Card &card = Service<Card>();

	template<class T> T Function(const char *name) { return reinterpret_cast<T>(alcGetProcAddress(nullptr, name)); }

	void WriteHead(ostream &out, uint32_t bytes)
	{
		constexpr uint32_t FORMAT[] = {16, 2 << 16 | 1, RATE, RATE * 4, 16 << 16 | 4};
		auto number = [&](uint32_t n) { out.write(reinterpret_cast<const char *>(&n), 4); };
		out.seekp(0) << "RIFF";
		number(bytes + 36);
		out << "WAVEfmt ";
		ranges::for_each(FORMAT, number);
		out << "data";
		number(bytes);
	}
}

bool AudioDevice::Open() { return card.Use(alcOpenDevice(nullptr), nullptr); }

bool Recording::Begin(const Text &file)
{
	constexpr ALCint FORMAT[] = {ALC_FORMAT_CHANNELS_SOFT, ALC_STEREO_SOFT, ALC_FORMAT_TYPE_SOFT, ALC_SHORT_SOFT, ALC_FREQUENCY, RATE, 0};
	auto open = Function<LPALCLOOPBACKOPENDEVICESOFT>("alcLoopbackOpenDeviceSOFT");
	card.recording.open(file, ios::binary);
	card.names.open(file + ".txt");
	WriteHead(card.recording, 0);
	return card.recording && open && card.Use(open(nullptr), FORMAT);
}

void Recording::Pass(int64_t micros)
{
	if(!card.recording.is_open())
		return;
	static const auto render = Function<LPALCRENDERSAMPLESSOFT>("alcRenderSamplesSOFT");
	int64_t before = card.recorded * RATE / 1'000'000, after = (card.recorded += micros) * RATE / 1'000'000;
	vector<uint32_t> samples(size_t(after - before));
	render(card.device, samples.data(), ALCsizei(samples.size()));
	card.recording.write(reinterpret_cast<const char *>(samples.data()), streamsize(samples.size() * 4));
	WriteHead(card.recording, uint32_t(after * 4));
	card.recording.seekp(0, ios::end);
}

void Recording::Note(const Text &what)
{
	if(card.names.is_open())
		card.names << double(card.recorded) / 1e6 << '\t' << what << endl;
}

bool Card::Use(ALCdevice *opened, const ALCint *format)
{
	device = opened;
	if(!device)
		return false;
	// Else the library complains.
	atexit([] { card.Close(); });
	if(!alcMakeContextCurrent(alcCreateContext(device, format)))
		return false;
	// What a boss, his catch and his music are together would not fit otherwise.
	alListenerf(AL_GAIN, 0.7f);
	for(int i = 0; i < 64; ++i) {
		ALuint source;
		alGenSources(1, &source);
		if(alGetError() != AL_NO_ERROR)
			break;
		alSourcei(source, AL_SOURCE_RELATIVE, AL_TRUE);
		alSourcef(source, AL_ROLLOFF_FACTOR, 0);
		mouths.push_back({source});
	}
	return true;
}

void Card::Close()
{
	mouths.clear();
	ALCcontext *context = alcGetCurrentContext();
	alcMakeContextCurrent(nullptr);
	alcDestroyContext(context);
	alcCloseDevice(device);
}

// What begins while the player is away is heard from where it is by then.
AudioDevice::Voice AudioDevice::Play(const AudioClip &clip, bool loop, const VoiceSettings &tone, float from)
{
	if(card.isAway)
		return 0;
	for(size_t i = 0; i < card.mouths.size(); ++i) {
		auto &[source, turn] = card.mouths[i];
		ALint state;
		alGetSourcei(source, AL_SOURCE_STATE, &state);
		if(state == AL_PLAYING)
			continue;
		auto [buffer, isNew] = card.buffers.try_emplace(&clip);
		if(isNew) {
			buffer->second.clip = Obj<AudioClip>(const_cast<AudioClip *>(&clip));
			buffer->second.reading = async(clip.length > LONG ? launch::async : launch::deferred, clip.Reader());
		}
		if(!buffer->second.number) {
			auto &reading = buffer->second.reading;
			if(!reading.valid() || reading.wait_for(card.recording.is_open() ? 1min : 0s) == future_status::timeout)
				return 0;
			AudioClip::Samples samples = reading.get();
			alGenBuffers(1, &buffer->second.number);
			alBufferData(buffer->second.number, samples.channels == 2 ? AL_FORMAT_STEREO16 : AL_FORMAT_MONO16, samples.data.data(),
				ALsizei(samples.data.size() * 2), samples.rate);
		}
		Voice voice = ++turn * 64 + i;
		alSourcei(source, AL_BUFFER, ALint(buffer->second.number));
		alSourcei(source, AL_LOOPING, loop);
		Set(voice, tone);
		alSourcef(source, AL_SEC_OFFSET, from);
		alSourcePlay(source);
		Recording::Note(clip.name + '\t' + to_string(tone.volume) + '\t' + to_string(clip.length));
		return voice;
	}
	return 0;
}

void AudioDevice::Set(Voice voice, const VoiceSettings &tone)
{
	if(Card::Mouth *mouth = card.Find(voice)) {
		alSourcef(mouth->source, AL_GAIN, tone.volume);
		alSourcef(mouth->source, AL_PITCH, tone.pitch);
		alSource3f(mouth->source, AL_POSITION, tone.pan, 0, -sqrt(max(0.f, 1 - tone.pan * tone.pan)));
	}
}

void AudioDevice::Stop(Voice voice)
{
	if(Card::Mouth *mouth = card.Find(voice))
		alSourceStop(mouth->source);
}

void AudioDevice::Pause(bool on)
{
	card.isAway = on;
	for(const Card::Mouth &mouth : card.mouths) {
		ALint state;
		alGetSourcei(mouth.source, AL_SOURCE_STATE, &state);
		if(state == (on ? AL_PLAYING : AL_PAUSED))
			on ? alSourcePause(mouth.source) : alSourcePlay(mouth.source);
	}
}
}

#include "SoundFile.h"

#include "engine/core/Error.h"
#include "engine/core/Limits.h"

#include <SDL.h>
#include <vorbis/vorbisfile.h>

using namespace std;

namespace Engine {
namespace {
	// The limit for the memory, whatever number of samples a file has in a second.
	constexpr size_t MAX_SAMPLES = size_t(Limits::SOUND_SECONDS) * 48'000 * 2;

	void CheckLength(size_t samples, double samplesPerSecond)
	{
		if(samples > MAX_SAMPLES || double(samples) > Limits::SOUND_SECONDS * samplesPerSecond)
			throw RangeError("expected a shorter sound");
	}

	SoundSamples ReadWav(const Text &file)
	{
		// The library reads the whole file before it tells anything.
		CheckLength(size_t(filesystem::file_size(file)) / sizeof(int16_t), MAX_SAMPLES);
		SDL_AudioSpec spec;
		Uint8 *bytes;
		Uint32 size;
		if(!SDL_LoadWAV(file.c_str(), &spec, &bytes, &size))
			throw Error(SDL_GetError());

		unique_ptr<Uint8, void (*)(Uint8 *)> held(bytes, &SDL_FreeWAV);
		if(spec.format != AUDIO_S16LSB)
			throw Error("expected 16-bit samples");
		SoundFile::CheckFormat(spec.channels, spec.freq);
		CheckLength(size / sizeof(int16_t), spec.channels * spec.freq);

		SoundSamples samples{spec.channels, spec.freq, {}};
		samples.data.assign(reinterpret_cast<int16_t *>(bytes), reinterpret_cast<int16_t *>(bytes + size / 2 * 2));
		return samples;
	}

	SoundSamples ReadOgg(const Text &file)
	{
		SoundSamples samples;
		OggVorbis_File ogg;
		if(ov_fopen(file.c_str(), &ogg))
			throw Error("no Vorbis sound");
		unique_ptr<OggVorbis_File, int (*)(OggVorbis_File *)> held(&ogg, &ov_clear);

		samples.channels = ov_info(&ogg, -1)->channels;
		samples.rate = int(ov_info(&ogg, -1)->rate);
		SoundFile::CheckFormat(samples.channels, samples.rate);

		char bytes[4096];
		int stream = 0;
		while(const long byteCount = ov_read(&ogg, bytes, sizeof bytes, 0, 2, 1, &stream)) {
			if(byteCount == OV_HOLE)
				continue;
			// After any other mistake the library would go on with tables that
			// it has never finished. A second stream may have another format.
			if(byteCount < 0 || stream > 0)
				throw Error("a damaged sound");
			samples.data.insert(samples.data.end(), reinterpret_cast<int16_t *>(bytes), reinterpret_cast<int16_t *>(bytes + byteCount));
			CheckLength(samples.data.size(), samples.channels * samples.rate);
		}
		return samples;
	}
}

SoundSamples SoundFile::Read(const Text &file) { return file.ends_with(".wav") ? ReadWav(file) : ReadOgg(file); }

void SoundFile::CheckFormat(int channels, long rate)
{
	if(channels < 1 || channels > 2 || rate < 1000 || rate > 192'000)
		throw Error("expected 1 or 2 channels at 1 to 192 kHz, not " + to_string(channels) + " at " + to_string(rate) + " Hz");
}
}

#include "Sound.h"

#include "engine/scene/Time.h"

using namespace std;

namespace Engine {
Sound &Sound::operator=(Sound &&other) noexcept
{
	swap(clip, other.clip);
	swap(loops, other.loops);
	swap(voice, other.voice);
	swap(voiceSettings, other.voiceSettings);
	swap(positionMicros, other.positionMicros);
	swap(resumeMicros, other.resumeMicros);
	return *this;
}

bool Sound::Advance(int64_t micros, const AudioDevice::VoiceSettings &settings)
{
	if(!clip)
		return false;

	double length = double(clip->length) * Time::SECOND;
	const double from = positionMicros, step = double(micros) * double(settings.pitch);
	positionMicros += step;
	if(positionMicros + Time::TOLERANCE > length) {
		if(!loops || length < 1) {
			// The card may still have a moment to play, so the sound is not cut off.
			voice.reset();
			return false;
		}
		positionMicros = fmod(positionMicros, length);
	}

	if(!voice) {
		voice = AudioDevice::Play(*clip, loops, settings, float((loops ? resumeMicros : from) / Time::SECOND));
		// Music waits for the card, which may first have to make it: no note is left out.
		if(voice && loops)
			positionMicros = resumeMicros + step;
	}
	else if(settings != voiceSettings)
		AudioDevice::Set(*voice, settings);
	voiceSettings = settings;
	return true;
}

void Sound::Seek(float seconds)
{
	Silence();
	positionMicros = resumeMicros = clip && clip->length > 0 ? fmod(double(seconds), double(clip->length)) * Time::SECOND : 0;
}

void Sound::Silence()
{
	if(!voice)
		return;
	AudioDevice::Stop(*voice);
	voice.reset();
	resumeMicros = positionMicros;
}
}

#include "Sound.h"

#include "Time.h"

using namespace std;

namespace Engine {
Sound &Sound::operator=(Sound &&other) noexcept
{
	swap(clip, other.clip);
	swap(loops, other.loops);
	swap(voice, other.voice);
	swap(heard, other.heard);
	swap(time, other.time);
	return *this;
}

void Sound::Seek(float seconds)
{
	Silence();
	time = clip && clip->length > 0 ? fmod(double(seconds), double(clip->length)) * Time::SECOND : 0;
}

bool Sound::Advance(int64_t micros, const AudioDevice::VoiceSettings &tone)
{
	if(!clip)
		return false;
	double length = double(clip->length) * Time::SECOND, from = time;
	time += double(micros) * double(tone.pitch);
	if(time + Time::TOLERANCE > length) {
		if(!loops || length < 1) {
			// The card may still have a moment to play, so the sound is not cut off.
			voice = 0;
			return false;
		}
		time = fmod(time, length);
	}
	if(!voice)
		voice = AudioDevice::Play(*clip, loops, heard = tone, float(from / Time::SECOND));
	else if(tone != heard)
		AudioDevice::Set(voice, heard = tone);
	return true;
}
}

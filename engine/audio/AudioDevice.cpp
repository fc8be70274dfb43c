#include "AudioDevice.h"

#include "AlDevice.h"
#include "AudioRecorder.h"

using namespace std;

namespace Engine {
bool AudioDevice::Open() { return alDevice.UseDevice(alcOpenDevice(nullptr), nullptr); }

void AudioDevice::Prepare(const AudioClip &clip)
{
	if(alDevice.Device())
		alDevice.Prepare(clip);
}

optional<AudioDevice::Voice> AudioDevice::Play(const AudioClip &clip, bool loop, const VoiceSettings &settings, float from)
{
	constexpr float LATE_SECONDS = 0.2f;
	AlDevice::Source *source = alDevice.IsPaused() ? nullptr : alDevice.FindFreeSource();
	if(!source)
		return nullopt;

	// A recording waits until the sound is ready. Otherwise the caller tries again in a later frame.
	const optional<ALuint> buffer = alDevice.FindSound(clip, AudioRecorder::IsRunning() ? 1min : 0s);
	if(!buffer)
		return nullopt;

	const Voice voice = alDevice.NextVoice(*source);
	alSourcei(source->id, AL_BUFFER, ALint(*buffer));
	alSourcei(source->id, AL_LOOPING, loop);
	Set(voice, settings);

	// A sound that is a little late still plays from its beginning.
	const float start = !loop && from < LATE_SECONDS ? 0 : from;
	alSourcef(source->id, AL_SEC_OFFSET, start);
	alSourcePlay(source->id);
	AudioRecorder::WriteLine(clip.name + '\t' + to_string(settings.volume) + '\t' + to_string(clip.length) + '\t' + to_string(start));
	return voice;
}

void AudioDevice::Set(Voice voice, const VoiceSettings &settings)
{
	if(const AlDevice::Source *source = alDevice.FindSource(voice)) {
		alSourcef(source->id, AL_GAIN, settings.volume);
		alSourcef(source->id, AL_PITCH, settings.pitch);
		// A point on the half circle in front of the listener.
		alSource3f(source->id, AL_POSITION, settings.pan, 0, -sqrt(max(0.f, 1 - settings.pan * settings.pan)));
	}
}

void AudioDevice::Stop(Voice voice)
{
	if(const AlDevice::Source *source = alDevice.FindSource(voice))
		alSourceStop(source->id);
}

void AudioDevice::Pause(bool on) { alDevice.Pause(on); }
}

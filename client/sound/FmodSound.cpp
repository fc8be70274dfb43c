/*
 * Binds one event path to one instance handle. SetEventName changes the event, Play makes an
 * instance if needed and starts it, and Stop ends and releases it.
 */
#include "FmodSound.h"

using namespace std;

namespace FmodSound {
void FmodSoundStudioEmitter::SetEventName(const Text &path)
{
	if(path == Event)
		return;
	// A one-shot sound plays to its end: only its handle is released.
	if(eventDescription.IsOneshot())
		exchange(instance, {}).Release();
	else
		Stop();
	Event = path;
	eventDescription = SoundBanks::FindEvent(Event);
}

void FmodSoundStudioEmitter::Play(optional<float> initVolume)
{
	if((TriggerOnce && hasTriggered) || Event.empty())
		return;

	if(!eventDescription.IsValid())
		eventDescription = SoundBanks::FindEvent(Event);
	// A one-shot gets a new instance for each Play, so repeats can overlap. Other events restart
	// the instance they have.
	if(eventDescription.IsOneshot() || !instance.IsValid()) {
		instance.Release();
		instance = SoundInstance(eventDescription);
		if(eventDescription.Is3D())
			instance.Attach(node);
	}

	if(initVolume)
		instance.SetVolume(*initVolume);
	instance.Start();
	hasTriggered = true;
}

void FmodSoundStudioEmitter::Stop()
{
	instance.Stop(AllowFadeout);
	// Leaves an invalid handle behind, which makes the next Play create an instance.
	exchange(instance, {}).Release();
}

void FmodSoundStudioEmitter::OnStart()
{
	if(!Preload)
		return;
	eventDescription = SoundBanks::FindEvent(Event);
	eventDescription.LoadSamples();
}

REFLECT(FmodSoundStudioEmitter, Component) { FIELDS(Event, AllowFadeout, TriggerOnce, Preload); }
}

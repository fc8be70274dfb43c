#include "FmodSound.h"

using namespace std;

namespace FmodSound {
Obj<EventParam> FmodEventMapScriptable::GetSoundEventParam(const Text &voiceName) const
{
	for(const SoundEventItem &item : fmodEventMap) {
		if(item.soundName == voiceName)
			return item._event;
	}

	for(const SoundEventItem &item : fmodEventMap) {
		if(item.soundName.ends_with('*') && voiceName.starts_with(item.soundName.substr(0, item.soundName.size() - 1))) {
			Obj<EventParam> event = New<EventParam>();
			event->eventName = voiceName;
			return event;
		}
	}
	return nullptr;
}

void FmodEventMapScriptable::Read(const Json &in)
{
	READ(in, bankNames);
	for(const Json &sound : in.At("sounds").Items()) {
		Obj<EventParam> event = New<EventParam>();
		Text soundName = sound.ToText();
		event->eventName = soundName;
		if(sound.IsObject()) {
			READ_REQUIRED(sound, soundName);
			ReadValue(sound, *event);
		}
		fmodEventMap.push_back({soundName, event});
	}
}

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
	exchange(instance, {}).Release();
}

void FmodSoundStudioEmitter::OnStart()
{
	if(!Preload)
		return;
	eventDescription = SoundBanks::FindEvent(Event);
	eventDescription.LoadSamples();
}

void FmodSound3D::AttachObj(Ref<Node> obj)
{
	attachObj = obj;
	if(obj)
		offsetPos = {0, 0, obj->WorldPos().z};
}

void FmodSound3D::OnRecycle()
{
	attachObj = nullptr;
	Stop();
	node->SetActive(false);
}

void FmodSound3D::OnFrame()
{
	if(attachObj && attachObj->IsLive())
		node->localPos = attachObj->WorldPos() - offsetPos;
	else
		attachObj = nullptr;
	if(!IsPlaying() && pool)
		pool->Recycle(this);
}

void FmodSound3D::MakePool()
{
	constexpr int POOL_SIZE = 10;
	if(!pool)
		pool = New<ObjectPool<FmodSound3D>>(POOL_SIZE);
}

REFLECT(FmodSoundStudioEmitter, Component) { FIELDS(Event, AllowFadeout, TriggerOnce, Preload); }
REFLECT(FmodSound3D, FmodSoundStudioEmitter) {}
}

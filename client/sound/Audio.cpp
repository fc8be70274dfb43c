/*
 * Plays effects and music through one lasting node with an emitter for each, and through a pool
 * for sounds that overlap or have a place in the scene. InitAudio loads the map from sound names
 * to events and the banks it lists; without a map, FindEvent finds nothing and the play methods
 * return null. PlayEffect and PlayMusic look up the event and choose the emitter, then PlayFunc
 * starts it. The name and event of the last music are kept so that a repeated request doesn't
 * restart it.
 */
#include "Audio.h"

#include "SoundEventMap.h"
#include "SoundPool.h"
#include "VolumeSettings.h"
#include "ZWAudio.h"
#include "client/assets/Asset.h"
#include "client/core/AtStart.h"

using namespace std;
using namespace FmodSound;

namespace Rivu {
namespace {
	Obj<FmodEventMapScriptable> &eventMap = Service<Obj<FmodEventMapScriptable>>();

	// What plays beside asMusic and asEffect.
	vector<Ref<FmodSound3D>> SoundsFromPool()
	{
		vector<Ref<FmodSound3D>> sounds;
		// Empty references are left out, so callers can use each sound without a check. Before the
		// pool exists the list is empty.
		if(FmodSound3D::pool)
			ranges::copy_if(FmodSound3D::pool->CurrentUsing(), back_inserter(sounds), [](Ref<FmodSound3D> sound) { return bool(sound); });
		return sounds;
	}
}

AT_START
{
	VolumeSettings::OnChange([] {
		Audio::SetMusicVolume(VolumeSettings::music.CurrentVolume());
		Audio::SetEffectVolume(VolumeSettings::effects.CurrentVolume());
	});
}

Audio &Audio::Inst()
{
	static Ref<Audio> inst;
	if(!inst) {
		Ref<Node> node = NewNode("Audio");
		KeepAcrossScenes(node);
		inst = node->Add<Audio>();
		inst->asMusic = node->Add<FmodSoundStudioEmitter>();
		inst->asEffect = node->Add<FmodSoundStudioEmitter>();
		SoundInstance::AddListener(node);
	}
	return *inst;
}

void Audio::InitAudio()
{
	Inst();
	optional<Text> config = Asset::LoadText("EventMapConfig", "audio_fmod");
	// Read into a new object: if the document is missing or broken, the previous map stays in use.
	Obj<FmodEventMapScriptable> loaded = New<FmodEventMapScriptable>();
	if(!config || !RunGuarded("EventMapConfig", [&] { loaded->Read(Json::ParseObject(*config)); }))
		return;

	eventMap = loaded;
	for(const Text &name : eventMap->bankNames) {
		// A bank that can't be loaded is skipped, and the others still load.
		if(optional<Text> bank = Asset::LoadText(name, "audio_fmod"))
			SoundBanks::Load(*bank);
	}

	FmodSound3D::MakePool();
	VolumeSettings::Apply();
}

Audio::Emitter Audio::PlayEffect(const Text &soundName, bool is3D, Ref<Node> source)
{
	// While effects are stopped, each request ends like one for an unknown name, with null.
	Obj<EventParam> event = stopEffect ? nullptr : FindEvent(soundName);
	if(!event)
		return nullptr;

	// The shared emitter plays one sound at a time. If it is busy, the new sound goes to the pool
	// instead of cutting off the old one; sounds with a place always go there.
	Emitter emitter = Inst().asEffect;
	if(is3D)
		emitter = FromPool(source);
	else if(emitter->IsPlaying())
		emitter = FromPool(nullptr);
	PlayFunc(emitter, *event, effectVolume);
	return emitter;
}

void Audio::PlaySoftly(const Text &soundName)
{
	constexpr float SOFT_VOLUME = 0.35f;
	// PlayEffect has already set the full effect volume, so the softer one must follow it. With an
	// effect volume of 0.8 the sound plays at 0.28.
	if(Emitter emitter = PlayEffect(soundName))
		emitter->SetVolume(effectVolume * SOFT_VOLUME);
}

Audio::Emitter Audio::PlayMusic(const Text &soundName, bool is3D, Ref<Node> source)
{
	Audio &inst = Inst();
	// Null therefore also means that this music was the last one requested, not only that its name
	// is unknown.
	Obj<EventParam> event = soundName == inst.lastMusic ? nullptr : FindEvent(soundName);
	if(!event)
		return nullptr;

	// Remembered only once the event is found, so an unknown name leaves the record of the running
	// music intact.
	inst.lastMusic = soundName;
	Emitter emitter = is3D ? Emitter(FromPool(source)) : inst.asMusic;
	PlayFunc(emitter, *event, musicVolume);
	if(!is3D) {
		// Must come after PlayFunc, which compares the new event with the previous one.
		inst.lastMusicEvent = event->eventName;
		// Music requested during a pause is started and then held, so that ContinueMusic has
		// something to resume.
		if(isMusicPaused)
			emitter->Pause();
	}
	return emitter;
}

void Audio::StopEffect()
{
	Inst().asEffect->Stop();
	for(Ref<FmodSound3D> emitter : SoundsFromPool())
		emitter->Stop();
}

void Audio::StopEffect(const Text &soundName)
{
	Obj<EventParam> event = FindEvent(soundName);
	if(!event)
		return;

	// Compares events, not sound names: if two names map to one event, stopping either stops both.
	auto stop = [&](Emitter emitter) {
		if(emitter->EventName() == event->eventName)
			emitter->Stop();
	};

	stop(Inst().asEffect);
	ranges::for_each(SoundsFromPool(), stop);
}

void Audio::StopMusic()
{
	// Otherwise the next music would start paused.
	isMusicPaused = false;
	Inst().asMusic->Stop();
	Inst().lastMusic = Inst().lastMusicEvent = "";
}

optional<float> Audio::MusicPosition()
{
	const Emitter music = Inst().asMusic;
	return music->IsPlaying() ? optional(music->Position()) : nullopt;
}

// Pauses the music of the slots hall, too: exclusive sounds can play there as well.
void Audio::PauseMusic()
{
	isMusicPaused = true;
	Inst().asMusic->Pause();
	NS_SLOTS::ZWAudio::PauseMusic();
}

void Audio::ContinueMusic()
{
	isMusicPaused = false;
	Inst().asMusic->Reuse();
	NS_SLOTS::ZWAudio::ContinueMusic();
}

void Audio::PauseEffect()
{
	// Ends the effects that are playing; the flag then keeps new ones from starting.
	StopEffect();
	stopEffect = true;
}

void Audio::SetMusicVolume(float volume)
{
	musicVolume = volume;
	SetVolume(Inst().asMusic, volume);
}

void Audio::SetEffectVolume(float volume)
{
	effectVolume = volume;
	SetVolume(Inst().asEffect, volume);
}

void Audio::OnAppPause(bool on) { AudioDevice::Pause(on); }

void Audio::PlayFunc(Emitter emitter, const EventParam &event, float initVolume)
{
	emitter->SetEventName(event.eventName);
	// A transition to the event that already plays skips the start, so the music runs on and only
	// its parameter changes.
	if(!event.isTransition || Inst().lastMusicEvent != event.eventName)
		emitter->Play(initVolume);
	// Comes after Play, which may create a new instance; a parameter set earlier would be lost
	// with the old one.
	if(!event.paramName.empty())
		emitter->SetParameter(event.paramName, event.paramValue);
}

Ref<FmodSound3D> Audio::FromPool(Ref<Node> source)
{
	// Does nothing if the pool exists, and lets sounds play before InitAudio has made it.
	FmodSound3D::MakePool();
	Ref<FmodSound3D> emitter = FmodSound3D::pool->Reuse();
	emitter->AttachObj(source);
	return emitter;
}

Obj<EventParam> Audio::FindEvent(const Text &soundName) { return eventMap ? eventMap->GetSoundEventParam(soundName) : nullptr; }

// Emitters from the pool may play music or effects: all of them take the volume that was set last.
void Audio::SetVolume(Emitter emitter, float volume)
{
	emitter->SetVolume(volume);
	for(Ref<FmodSound3D> sound : SoundsFromPool())
		sound->SetVolume(volume);
}

REFLECT(Audio, Component)
{
	STATICS(InitAudio, PlayEffect, PlayMusic, StopMusic, PauseMusic, ContinueMusic, SetMusicVolume, SetEffectVolume);
	AddStatic("soundPool3D", &FmodSound3D::pool);
	// The cast picks the overload without arguments.
	AddStatic("StopEffect", static_cast<void (*)()>(&Audio::StopEffect));
	ON_EVENT("FMOD_STOP_ALLEFFECT", OnStopAll);
}
}

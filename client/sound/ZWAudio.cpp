/*
 * Routes music, a second layer and effects to three audio sources on one node that outlives
 * scenes. The music calls save the position of the outgoing clip, load the next and hand it to
 * Play, which cues it and starts it unless the music is paused. ApplySettings copies the player's
 * switches to the volumes, on each change and once when the instance is created.
 */
#include "ZWAudio.h"

#include "VolumeSettings.h"
#include "client/assets/Asset.h"
#include "client/core/AtStart.h"
#include "engine/ui/Button.h"

using namespace std;

namespace NS_SLOTS {
namespace {
	// The sounds of the slots have no volume, only on and off.
	void ApplySettings()
	{
		// The main volume comes first because SetExMusicVolume caps the second layer by it. In the
		// other order, switching the music on would cap the second layer at the old 0.
		ZWAudio::SetMusicVolume(Rivu::VolumeSettings::music.IsOn());
		ZWAudio::SetExMusicVolume(Rivu::VolumeSettings::music.IsOn());
		ZWAudio::SetEffectVolume(Rivu::VolumeSettings::effects.IsOn());
	}
}

AT_START
{
	Rivu::VolumeSettings::OnChange(&ApplySettings);
	Button::playSound = [](const Text &sound) { ZWAudio::PlayEffect(sound, "slots_audio"); };
}

ZWAudio &ZWAudio::Inst()
{
	constexpr float MUSIC_FADE_SECONDS = 0.3f;
	constexpr float EFFECT_FADE_SECONDS = 0.1f;
	static Ref<ZWAudio> inst;

	if(!inst) {
		Ref<Node> node = NewNode("Audio");
		KeepAcrossScenes(node);
		inst = node->Add<ZWAudio>();
		for(Ref<AudioSource> ZWAudio::*source : {&ZWAudio::asMusic, &ZWAudio::exMusic, &ZWAudio::asEffect})
			(*inst).*source = node->Add<AudioSource>();

		inst->asMusic->loop = true;
		inst->asMusic->fade = inst->exMusic->fade = MUSIC_FADE_SECONDS;
		inst->asEffect->fade = EFFECT_FADE_SECONDS;
		// This calls Inst again, so inst and its sources must be set by now; the inner calls then
		// skip this block.
		ApplySettings();
	}
	return *inst;
}

Obj<AudioClip> ZWAudio::PlayEffect(const Text &fileName, const Text &folderName)
{
	Obj<AudioClip> clip = Rivu::Asset::LoadAudio(fileName, folderName);
	Inst().asEffect->PlayOnce(clip);
	return clip;
}

void ZWAudio::PlayMusic(const Text &fileName, const Text &folderName, bool loop)
{
	SavePosition();
	Play(*Inst().asMusic, Rivu::Asset::LoadAudio(fileName, folderName), loop, 0);
}

void ZWAudio::PlayOrResumeMusic(const Text &fileName, const Text &folderName)
{
	SavePosition();
	// The first request for a clip creates its entry at 0 seconds, and that entry makes
	// SavePosition track it. Music interrupted at 42 seconds goes on from 42.
	if(Obj<AudioClip> clip = Rivu::Asset::LoadAudio(fileName, folderName))
		Play(*Inst().asMusic, clip, LOOP, positions[clip->name]);
}

// The second layer starts at the position of the first: both are one piece of music.
void ZWAudio::PlayExMusic(const Text &fileName, const Text &folderName, bool loop)
{
	const Ref<AudioSource> main = Inst().asMusic;
	Play(*Inst().exMusic, Rivu::Asset::LoadAudio(fileName, folderName), loop, main->Position());
}

void ZWAudio::StopMusic()
{
	isPaused = false;
	// Needs the clip, so it comes before the clip is cleared.
	SavePosition();
	Inst().asMusic->Stop();
	// With the clip cleared, Play accepts the same music again instead of ignoring it as already
	// set.
	Inst().asMusic->clip = nullptr;
	StopExMusic();
}

void ZWAudio::StopExMusic()
{
	Inst().exMusic->Stop();
	Inst().exMusic->clip = nullptr;
}

// Music that starts during the pause waits for ContinueMusic.
void ZWAudio::PauseMusic()
{
	isPaused = true;
	Inst().asMusic->Pause();
	Inst().exMusic->Pause();
}

void ZWAudio::ContinueMusic()
{
	isPaused = false;
	for(Ref<AudioSource> source : {Inst().asMusic, Inst().exMusic}) {
		source->Resume();
		// Starts a looping clip that Play only cued during the pause. A finished clip that does
		// not loop stays silent.
		if(source->clip && source->loop && !source->IsPlaying())
			source->Play();
	}
}

void ZWAudio::Play(AudioSource &source, Obj<AudioClip> clip, bool loop, float from)
{
	// When loading fails, the current sound simply goes on.
	if(!clip || clip == source.clip)
		return;
	source.Cue(clip, loop, from);
	if(!isPaused)
		source.Play();
}

void ZWAudio::SavePosition()
{
	const Ref<AudioSource> music = Inst().asMusic;
	if(!music->clip)
		return;
	// Uses find, so music that never came through PlayOrResumeMusic gets no entry.
	const auto saved = positions.find(music->clip->name);
	if(saved != positions.end())
		saved->second = music->Position();
}

REFLECT(ZWAudio, Component) {}
}

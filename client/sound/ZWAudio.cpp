#include "ZWAudio.h"

#include "Asset.h"
#include "AtStart.h"
#include "VolumeSettings.h"

using namespace std;

namespace NS_SLOTS {
namespace {
	// These sounds have no volume, only on and off.
	void ApplySettings()
	{
		ZWAudio::SetMusicVolume(Rivu::VolumeSettings::music.IsOn());
		ZWAudio::SetExMusicVolume(Rivu::VolumeSettings::music.IsOn());
		ZWAudio::SetEffectVolume(Rivu::VolumeSettings::effects.IsOn());
	}
}

AT_START { Rivu::VolumeSettings::OnChange(&ApplySettings); }

ZWAudio &ZWAudio::Inst()
{
	static Ref<ZWAudio> inst;
	if(!inst) {
		Ref<Node> node = NewNode("Audio");
		KeepAcrossScenes(node);
		inst = node->Add<ZWAudio>();
		for(Ref<AudioSource> ZWAudio::*source : {&ZWAudio::asMusic, &ZWAudio::exMusic, &ZWAudio::asEffect})
			(*inst).*source = node->Add<AudioSource>();
		inst->asMusic->loop = true;
		inst->asMusic->fade = inst->exMusic->fade = 0.3f;
		inst->asEffect->fade = 0.1f;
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

void ZWAudio::Play(AudioSource &source, const Text &fileName, const Text &folderName, bool loop)
{
	Obj<AudioClip> clip = Rivu::Asset::LoadAudio(fileName, folderName);
	if(!clip || clip == source.clip)
		return;
	source.Stop();
	source.clip = clip;
	source.loop = loop;
	if(!isPaused)
		source.Play();
}

void ZWAudio::PlayMusic(const Text &fileName, const Text &folderName, bool loop) { Play(*Inst().asMusic, fileName, folderName, loop); }
void ZWAudio::PlayExMusic(const Text &fileName, const Text &folderName, bool loop) { Play(*Inst().exMusic, fileName, folderName, loop); }

void ZWAudio::StopMusic()
{
	isPaused = false;
	Inst().asMusic->Stop();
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
		if(source->clip && source->loop && !source->IsPlaying())
			source->Play();
	}
}

REFLECT(ZWAudio, Component) {}
}

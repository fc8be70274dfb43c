/*
 * Plays music and effects through one component, which is created on first use and kept across
 * scenes. Two sources play music, so that a second piece can sound beside the first; StopMusic,
 * PauseMusic and ContinueMusic act on both and leave the source of the effects alone.
 */
#include "ZWAudio.h"

#include "Asset.h"

using namespace std;

namespace NS_SLOTS {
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
	// Music that is already set goes on without a restart and keeps its old `loop`. When nothing
	// was loaded, the present music stays.
	if(!clip || clip == source.clip)
		return;
	source.Stop();
	source.clip = clip;
	source.loop = loop;
	source.Play();
}

void ZWAudio::PlayMusic(const Text &fileName, const Text &folderName, bool loop) { Play(*Inst().asMusic, fileName, folderName, loop); }
void ZWAudio::PlayExMusic(const Text &fileName, const Text &folderName, bool loop) { Play(*Inst().exMusic, fileName, folderName, loop); }

void ZWAudio::StopMusic()
{
	Inst().asMusic->Stop();
	// Forgets the clip, or Play would take the same music for already set and not start it again.
	Inst().asMusic->clip = nullptr;
	StopExMusic();
}

void ZWAudio::StopExMusic()
{
	Inst().exMusic->Stop();
	Inst().exMusic->clip = nullptr;
}

void ZWAudio::PauseMusic()
{
	Inst().asMusic->Pause();
	Inst().exMusic->Pause();
}

void ZWAudio::ContinueMusic()
{
	Inst().asMusic->Resume();
	Inst().exMusic->Resume();
}

REFLECT(ZWAudio, Component) {}
}

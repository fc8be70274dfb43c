#pragma once

#include "AudioSource.h"

namespace NS_SLOTS {
// Plays clips by name: music, a second layer of music over it, and effects.
class ZWAudio : public Component {
public:
	// Made on first use, and there for ever.
	static ZWAudio &Inst();

	// None when there is no such clip.
	static Obj<AudioClip> PlayEffect(const Text &fileName, const Text &folderName);
	// What plays already goes on as it is, paused or not.
	static void PlayMusic(const Text &fileName, const Text &folderName, bool loop);
	static void PlayExMusic(const Text &fileName, const Text &folderName, bool loop);
	static void StopEffect() { Inst().asEffect->Stop(); }
	static void StopMusic();
	static void StopExMusic();
	static void PauseMusic();
	static void ContinueMusic();
	static void SetMusicVolume(float v) { AsMusicVolume() = v; }
	static void SetMusicPitch(float v) { Inst().asMusic->pitch = v; }
	// Never louder than the main one.
	static void SetExMusicVolume(float v) { MusicVolume() = std::min(v, AsMusicVolume()); }
	static void SetEffectVolume(float v) { Inst().asEffect->volume = v; }
	// To read and write: that of the second layer, and that of the main one.
	static float &MusicVolume() { return Inst().exMusic->volume; }
	static float &AsMusicVolume() { return Inst().asMusic->volume; }

private:
	static void Play(AudioSource &source, const Text &fileName, const Text &folderName, bool loop);

	Ref<AudioSource> asMusic, exMusic, asEffect;
	static inline bool isPaused = false;
};
}

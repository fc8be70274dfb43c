#pragma once

#include "client/core/PerPlayer.h"
#include "engine/audio/AudioSource.h"

namespace NS_SLOTS {
// Plays clips by their files: music, a second layer of music over it, and effects. Most code asks SlotsAudio, which knows the bundles.
class ZWAudio : public Component {
public:
	// Created on first use; lives as long as the game.
	static ZWAudio &Inst();

	// None when there is no such clip.
	static Obj<AudioClip> PlayEffect(const Text &fileName, const Text &folderName);
	static constexpr bool LOOP = true;
	// Does nothing when the same clip is set already, paused or not.
	static void PlayMusic(const Text &fileName, const Text &folderName, bool loop);
	// Goes on where other music has interrupted this one.
	static void PlayOrResumeMusic(const Text &fileName, const Text &folderName);
	static void PlayExMusic(const Text &fileName, const Text &folderName, bool loop);
	static void StopEffect() { Inst().asEffect->Stop(); }
	static void StopMusic();
	static void StopExMusic();
	static void PauseMusic();
	static void ContinueMusic();
	static void SetMusicVolume(float volume) { Inst().asMusic->volume = volume; }
	static void SetMusicPitch(float pitch) { Inst().asMusic->pitch = pitch; }
	// The second layer is never louder than the main music.
	static void SetExMusicVolume(float volume) { Inst().exMusic->volume = std::min(volume, AsMusicVolume()); }
	static void SetEffectVolume(float volume) { Inst().asEffect->volume = volume; }
	// The volume of the second layer.
	static float MusicVolume() { return Inst().exMusic->volume; }
	// The volume of the main music.
	static float AsMusicVolume() { return Inst().asMusic->volume; }

private:
	static void Play(AudioSource &source, Obj<AudioClip> clip, bool loop, float from);
	static void SavePosition();

	Ref<AudioSource> asMusic, exMusic, asEffect;
	static inline bool isPaused = false;
	// The seconds at which the music of PlayOrResumeMusic was interrupted, by the clip's name.
	static inline Rivu::PerPlayer<std::map<Text, float>> positions;
};
}

#pragma once

#include "OnePlayer.h"
#include "Slots.h"
#include "ZWAudio.h"

namespace NS_SLOTS {
// Sounds that all machines share, and those of the machine that is played.
struct SlotsAudio {
	// Where these lie.
	static inline OnePlayer<Text> machine;
	// How many seconds it takes.
	static float PlayEffect(const Text &file)
	{
		Obj<AudioClip> clip = ZWAudio::PlayEffect(file, "slots_audio");
		return clip ? clip->length : 0;
	}
	static void PlayMachineEffect(const Text &file) { if(!file.empty()) ZWAudio::PlayEffect(file, machine); }
	static void PlayMachineMusic(const Text &file) { if(!file.empty()) ZWAudio::PlayMusic(file, machine, true); }
	static void StopEffect() { ZWAudio::StopEffect(); }
	static void StopMusic() { ZWAudio::StopMusic(); }
	static void PauseMusic() { ZWAudio::PauseMusic(); }
	static void ContinueMusic() { ZWAudio::ContinueMusic(); }
};
}

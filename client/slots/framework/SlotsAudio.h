#pragma once

#include "Audio.h"
#include "Slots.h"

namespace NS_SLOTS {
// Sounds that all machines share, and those of the machine that is played.
struct SlotsAudio {
	static void PlayEffect(const Text &file) { Audio::PlayEffect(file); }
	static void PlayMachineEffect(const Text &file) { if(!file.empty()) Audio::PlayEffect(file); }
	static void PlayMachineMusic(const Text &) {}
	static void StopEffect() {}
	static void StopMusic() {}
	static void PauseMusic() {}
	static void ContinueMusic() {}
};
}

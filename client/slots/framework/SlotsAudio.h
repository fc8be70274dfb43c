#pragma once

#include "Slots.h"
#include "ZWAudio.h"

namespace NS_SLOTS {
// Sounds that all machines share, and those of the machine that is played.
struct SlotsAudio {
	static void PlayEffect(const Text &file) { ZWAudio::PlayEffect(file, "slots_audio"); }
	static void PlayMachineEffect(const Text &file) { if(!file.empty()) ZWAudio::PlayEffect(file, Slots::Bundle("audio")); }
	static void PlayMachineMusic(const Text &file) { if(!file.empty()) ZWAudio::PlayMusic(file, Slots::Bundle("audio"), true); }
	static void StopEffect() { ZWAudio::StopEffect(); }
	static void StopMusic() { ZWAudio::StopMusic(); }
	static void PauseMusic() { ZWAudio::PauseMusic(); }
	static void ContinueMusic() { ZWAudio::ContinueMusic(); }
};
}

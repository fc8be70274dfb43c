#pragma once

#include "PerPlayer.h"
#include "ZWAudio.h"

namespace NS_SLOTS {
using namespace Rivu;

// Sounds that all machines share, and those of the current machine.
struct SlotsAudio {
	static void SetMachineBundle(const Text &bundle) { machine = bundle; }
	// Both return the length in seconds.
	static float PlayEffect(const Text &file) { return Play(file, "slots_audio"); }
	static float PlayMachineEffect(const Text &file) { return file.empty() ? 0 : Play(file, machine); }

	static void PlayMachineMusic(const Text &file)
	{
		if(!file.empty())
			ZWAudio::PlayMusic(file, machine, true);
	}

	// The music of the machine's normal and free games, which other games interrupt.
	static void PlayPlaceMusic(const Text &file)
	{
		if(!file.empty())
			ZWAudio::PlayPlaceMusic(file, machine);
	}

	static void StopEffect() { ZWAudio::StopEffect(); }
	static void StopMusic() { ZWAudio::StopMusic(); }
	static void PauseMusic() { ZWAudio::PauseMusic(); }
	static void ContinueMusic() { ZWAudio::ContinueMusic(); }

	// Bundle with the current machine's sounds.
	static inline PerPlayer<Text> machine;

private:
	static float Play(const Text &file, const Text &bundle)
	{
		Obj<AudioClip> clip = ZWAudio::PlayEffect(file, bundle);
		return clip ? clip->length : 0;
	}
};
}

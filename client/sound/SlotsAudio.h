#pragma once

#include "ZWAudio.h"
#include "client/core/Namespaces.h"
#include "client/core/PerPlayer.h"

namespace NS_SLOTS {
// Clips by their names: those that the machines and the windows of both games share, and those of the current machine. The fish game's
// sounds are events, see Audio.
struct SlotsAudio {
	static void SetMachineBundle(const Text &bundle) { machineBundle = bundle; }
	// Play a sound and return its length in seconds.
	static float PlayEffect(const Text &file) { return Play(file, "slots_audio"); }
	static float PlayMachineEffect(const Text &file) { return file.empty() ? 0 : Play(file, machineBundle); }

	static void PlayMachineMusic(const Text &file)
	{
		if(!file.empty())
			ZWAudio::PlayMusic(file, machineBundle, ZWAudio::LOOP);
	}

	// The music of the machine's normal and free games, which other games interrupt.
	static void PlayOrResumeMachineMusic(const Text &file)
	{
		if(!file.empty())
			ZWAudio::PlayOrResumeMusic(file, machineBundle);
	}

	// The second layer of that music.
	static void PlayMachineExMusic(const Text &file) { ZWAudio::PlayExMusic(file, machineBundle, ZWAudio::LOOP); }

	static void StopEffect() { ZWAudio::StopEffect(); }
	static void StopMusic() { ZWAudio::StopMusic(); }
	static void PauseMusic() { ZWAudio::PauseMusic(); }
	static void ContinueMusic() { ZWAudio::ContinueMusic(); }

private:
	static float Play(const Text &file, const Text &bundle)
	{
		Obj<AudioClip> clip = ZWAudio::PlayEffect(file, bundle);
		return clip ? clip->length : 0;
	}

	// The bundle with the current machine's sounds.
	static inline PerPlayer<Text> machineBundle;
};
}

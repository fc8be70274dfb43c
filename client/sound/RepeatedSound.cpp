/*
 * Plays an effect more softly the longer its calls follow each other without a pause.
 */
#include "RepeatedSound.h"

#include "FmodSound.h"

using namespace std;

namespace Rivu {
Audio::Emitter RepeatedSound::PlaySofter(const Text &name)
{
	constexpr double PAUSE_SECONDS = 0.6;
	constexpr float SOFTENING_SECONDS = 1;
	constexpr float SOFTEST_VOLUME = 0.6f;
	const double now = Time::RealTime();
	if(now - lastSoundTime > PAUSE_SECONDS)
		seriesStartTime = now;
	lastSoundTime = now;

	Audio::Emitter emitter = Audio::PlayEffect(name);
	if(emitter) {
		// Half a second into a series the volume is multiplied by 0.8, and from one second on by
		// 0.6.
		const float softening = min(float(now - seriesStartTime) / SOFTENING_SECONDS, 1.f);
		emitter->SetVolume(emitter->Volume() * lerp(1.f, SOFTEST_VOLUME, softening));
	}
	return emitter;
}
}

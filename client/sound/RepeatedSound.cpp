#include "RepeatedSound.h"

#include "FmodSound.h"

using namespace std;

namespace Rivu {
Audio::Emitter RepeatedSound::PlaySofter(const Text &name)
{
	constexpr double PAUSE = 0.6;
	constexpr float TIRING = 1, TIRED_VOLUME = 0.6f;
	const double now = Time::RealTime();
	if(now - exchange(last, now) > PAUSE)
		first = now;
	Audio::Emitter emitter = Audio::PlayEffect(name);
	if(emitter)
		emitter->SetVolume(emitter->Volume() * (1 - (1 - TIRED_VOLUME) * min(float(now - first) / TIRING, 1.f)));
	return emitter;
}
}

#pragma once

#include "Audio.h"
#include "engine/scene/Time.h"

namespace Rivu {
// The volume of a sound that is heard again and again, such as a shot: it falls in the course of a second, until there is a pause.
class RepeatedSound {
public:
	// None when nothing plays.
	Audio::Emitter PlaySofter(const Text &name);

private:
	// A series ends with a pause.
	double seriesStartTime = 0;
	double lastSoundTime = Time::NEVER;
};
}

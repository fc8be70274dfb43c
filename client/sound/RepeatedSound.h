#pragma once

#include "Audio.h"

namespace Rivu {
// For what is heard again and again, such as shots: in the course of a second it becomes softer, until there is a pause.
class RepeatedSound {
public:
	// None when nothing plays.
	Audio::Emitter PlaySofter(const Text &name);

private:
	// When the sounds without a pause between them have begun, and when the last one was heard.
	double firstTime = 0, lastTime = -1e9;
};
}

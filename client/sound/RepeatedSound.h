#pragma once

#include "Audio.h"

namespace Rivu {
// For what is heard again and again, such as shots: in the course of a second it becomes softer, until there is a pause.
class RepeatedSound {
public:
	// None when nothing plays.
	Audio::Emitter PlaySofter(const Text &name);

private:
	// When the present row has begun, and when its last sound was heard.
	double first = 0, last = -1e9;
};
}

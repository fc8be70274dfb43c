#pragma once

// Runs a block once, before the game begins. It joins two parts where the lower one must not know the upper one:
//
//     AT_START { Button::playSound = &PlayClick; }
#define AT_START AT_START_AS(__COUNTER__)
#define AT_START_AS(N) AT_START_NAMED(N)
#define AT_START_NAMED(N) \
	namespace { \
	struct AtStart##N { \
		AtStart##N(); \
	}; \
	[[maybe_unused]] const AtStart##N atStart##N; \
	} \
	AtStart##N::AtStart##N()

#pragma once

#include "engine/core/JsonFields.h"

namespace NS_SLOTS {
// A reward as the server lists it.
struct Reward {
	Text name;
	int64_t count = 0;
	void Read(const Json &in) { READ(in, name, count); }
};
}

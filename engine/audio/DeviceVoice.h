#pragma once

#include <cstdint>

namespace Engine {
// A sound that the card plays. The handle is invalid once it has ended.
struct DeviceVoice {
	// The source that plays it, by its number, and which of that source's sounds it is.
	size_t source = 0;
	uint64_t playCount = 0;
};
}

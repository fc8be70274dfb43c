#pragma once

#include "NetCoder.h"

namespace Rivu {
// Splits the received bytes into frames.
class FrameReader {
public:
	void Add(std::span<const char> received);

	// The connection's seed: a header without a payload, at the start.
	std::optional<uint16_t> TakeSeed();
	// A complete payload, empty for a heartbeat; none while bytes are missing. Valid until the next call of Add.
	std::optional<std::span<char>> TakeFrame();
	// The number of received bytes that are not taken yet.
	size_t Available() const { return bytes.size() - taken; }

private:
	// The received bytes, and how many at their beginning are taken.
	std::vector<char> bytes;
	size_t taken = 0;
};
}

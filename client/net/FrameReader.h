#pragma once

#include "NetCoder.h"

namespace Rivu {
// Splits the received bytes into frames.
class FrameReader {
public:
	// The free space for the next bytes. Add tells how many were received.
	std::span<char> FreeSpace();
	void Add(size_t count) { to += count; }

	// The connection's seed: a header without a payload, at the start.
	std::optional<uint16_t> TakeSeed();
	// A complete payload, empty for a heartbeat; none while bytes are missing. Valid until the next call of FreeSpace.
	std::optional<std::span<char>> TakeFrame();
	// The number of received bytes that are not taken yet.
	size_t Available() const { return to - from; }

private:
	static constexpr size_t FRAME_BYTES = NetCoder::HEADER_BYTES + NetCoder::MAX_PAYLOAD;
	std::vector<char> bytes = std::vector<char>(2 * FRAME_BYTES);
	size_t from = 0, to = 0;
};
}

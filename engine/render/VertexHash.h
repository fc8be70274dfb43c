// Hashes of what is drawn, to tell whether a frame looks like the last one.
#pragma once

#include "DrawList.h"

namespace Engine {
inline uint64_t CombineHashes(uint64_t a, uint64_t b)
{
	a = (a ^ b) * 0x9E3779B97F4A7C15;
	return a ^ a >> 32;
}

inline uint64_t HashOf(const Vertex &v)
{
	auto [place, picture, colors] = std::bit_cast<std::array<uint64_t, 3>>(v);
	return CombineHashes(CombineHashes(place, picture), colors);
}
}

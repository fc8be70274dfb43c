/*
 * Buffers received bytes and hands out each payload once its length header and all its bytes are
 * there.
 */
#include "FrameReader.h"

using namespace std;

namespace Rivu {
void FrameReader::Add(span<const char> received)
{
	// Taken bytes are dropped only now, since payloads handed out earlier point into this buffer.
	bytes.erase(bytes.begin(), bytes.begin() + ptrdiff_t(exchange(taken, 0)));
	bytes.insert(bytes.end(), received.begin(), received.end());
}

optional<uint16_t> FrameReader::TakeSeed()
{
	if(Available() < NetCoder::HEADER_BYTES)
		return nullopt;
	const uint16_t seed = NetCoder::DecodeNumber(&bytes[taken]);
	taken += NetCoder::HEADER_BYTES;
	return seed;
}

optional<span<char>> FrameReader::TakeFrame()
{
	if(Available() < NetCoder::HEADER_BYTES)
		return nullopt;
	const size_t size = NetCoder::DecodeNumber(&bytes[taken]);
	// Nothing is taken yet, so a later call reads this header again.
	if(Available() < NetCoder::HEADER_BYTES + size)
		return nullopt;
	const span<char> payload = span(bytes).subspan(taken + NetCoder::HEADER_BYTES, size);
	taken += NetCoder::HEADER_BYTES + size;
	return payload;
}
}

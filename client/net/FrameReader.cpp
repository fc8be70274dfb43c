#include "FrameReader.h"

using namespace std;

namespace Rivu {
span<char> FrameReader::FreeSpace()
{
	if(bytes.size() - to < FRAME_BYTES) {
		copy(bytes.begin() + from, bytes.begin() + to, bytes.begin());
		to -= exchange(from, 0);
	}
	return span(bytes).subspan(to);
}

optional<uint16_t> FrameReader::TakeSeed()
{
	if(Available() < NetCoder::HEADER_BYTES)
		return nullopt;
	from += NetCoder::HEADER_BYTES;
	return NetCoder::DecodeNumber(&bytes[from - NetCoder::HEADER_BYTES]);
}

optional<span<char>> FrameReader::TakeFrame()
{
	if(Available() < NetCoder::HEADER_BYTES)
		return nullopt;
	const size_t size = NetCoder::DecodeNumber(&bytes[from]);
	if(Available() < NetCoder::HEADER_BYTES + size)
		return nullopt;
	span<char> payload = span(bytes).subspan(from + NetCoder::HEADER_BYTES, size);
	from += NetCoder::HEADER_BYTES + size;
	return payload;
}
}

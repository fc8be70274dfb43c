#pragma once

#include "Error.h"

namespace Engine {
// Reads little-endian numbers one after the other. Throws past the end, and then stays where it is.
class ByteReader {
public:
	// The bytes have to outlive it.
	explicit ByteReader(std::string_view bytes) : rest(bytes) {}

	uint8_t Byte() { return Next<uint8_t>(); }
	int16_t Int16() { return Next<int16_t>(); }
	int32_t Int32() { return Next<int32_t>(); }
	float Float() { return Next<float>(); }

	std::string_view Bytes(size_t count)
	{
		if(count > rest.size())
			throw RangeError("the bytes end before the value");
		std::string_view taken = rest.substr(0, count);
		rest.remove_prefix(count);
		return taken;
	}

	size_t BytesLeft() const { return rest.size(); }

	template <class N> N Next()
	{
		static_assert(std::endian::native == std::endian::little);
		N number;
		std::memcpy(&number, Bytes(sizeof number).data(), sizeof number);
		return number;
	}

private:
	std::string_view rest;
};
}

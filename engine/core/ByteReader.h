#pragma once

#include "Error.h"

namespace Engine {
// Reads little-endian numbers one after the other. Throws past the end, and then stays where it is.
class ByteReader {
public:
	// The bytes have to outlive it.
	explicit ByteReader(std::string_view bytes) : rest(bytes) {}

	int16_t ReadInt16() { return ReadNumber<int16_t>(); }
	int32_t ReadInt32() { return ReadNumber<int32_t>(); }
	float ReadFloat() { return ReadNumber<float>(); }

	std::string_view ReadBytes(size_t count)
	{
		if(count > rest.size())
			throw RangeError("the bytes end before the value");
		std::string_view taken = rest.substr(0, count);
		rest.remove_prefix(count);
		return taken;
	}

private:
	template <class N> N ReadNumber()
	{
		static_assert(std::endian::native == std::endian::little);
		N number;
		std::memcpy(&number, ReadBytes(sizeof number).data(), sizeof number);
		return number;
	}

	std::string_view rest;
};
}

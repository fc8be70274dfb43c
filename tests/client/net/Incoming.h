// Feeds any bytes from a server through the client's incoming side, for the tests and for the fuzzer.
#pragma once

#include "client/net/FrameReader.h"
#include "client/net/NetCenter.h"
#include "client/net/NetCoder.h"
#include "engine/core/Log.h"

#include <zlib.h>

namespace Rivu {
inline Text Deflated(const Text &text)
{
	uLongf size = compressBound(uLong(text.size()));
	Text packed(size, 0);
	compress(reinterpret_cast<Bytef *>(packed.data()), &size, reinterpret_cast<const Bytef *>(text.data()), uLong(text.size()));
	packed.resize(size);
	return packed;
}

inline std::optional<Json> Decoded(Text payload)
{
	static NetCoder coder;
	coder.XorCodeing(payload);
	return coder.Decode(payload);
}

// The first byte chooses: a raw payload, a payload that is compressed first and thus gets further, or a stream of frames.
inline void ReadIncoming(std::string_view input)
{
	if(input.empty())
		return;

	Text bytes(input.substr(1, NetCoder::MAX_PAYLOAD));

	auto readPayload = [](const Text &payload) {
		std::optional<Json> message;
		if(RunGuarded("decode", [&] { message = Decoded(payload); }) && message) {
			RunGuarded("read", [&] {
				Text key = IncomingMessage(*message).Key();
				// Each class reads the message: its key may be wrong, too.
				for(const Text &any : MsgBase::Keys())
					RunGuarded("read", [&] { MsgBase::Convert(any, *message); });
			});
		}
	};

	switch(input[0] % 3) {
		case 0: readPayload(bytes); break;
		case 1: readPayload(Deflated(bytes)); break;
		default: {
			FrameReader frames;
			frames.Add(bytes);
			frames.TakeSeed();
			while(std::optional<std::span<char>> payload = frames.TakeFrame())
				readPayload({payload->begin(), payload->end()});
		}
	}
	Log::TakeLines();
}
}

/*
 * Sends HTTP requests and writes their signed queries. A signed query is written twice from the
 * same parameters: URL-encoded for sending, and plain as the source of the signature, which is
 * appended last. One kind of signature puts the plain query between the deployment's prefix and
 * suffix, encrypts that with DES and takes the MD5 of its Base64 text. The other takes the MD5 of
 * the plain query followed by signText.
 */
#include "SignedRequests.h"

#include "Deployment.h"
#include "engine/core/Encodings.h"
#include "engine/core/Log.h"

using namespace std;

namespace Rivu {
namespace {
	// Serves callers that do not tell a refusal from a failure.
	Http::Answer WithoutRefusals(const Http::Answer &callback)
	{
		// An empty callback stays empty; wrapped, it would no longer look like none.
		if(!callback)
			return callback;
		return [callback](int code, Text text) { callback.CallIfAlive(code ? Http::FAILED : Http::OK, std::move(text)); };
	}

	Text WriteQuery(const SignedRequests::Params &params, Text (*encode)(const Text &))
	{
		// The map is sorted by key, so the order in which callers add parameters does not change
		// the signature: b=2 and a=1 give a=1&b=2.
		Text query;
		for(const auto &[key, value] : params)
			query += (query.empty() ? "" : "&") + key + "=" + encode(value);
		return query;
	}

	Text Unencoded(const Text &value) { return value; }

	// The signature covers characters, not their UTF-8 bytes: each character has to fit into one byte.
	Text ToSingleBytes(const Text &text)
	{
		Text bytes;
		for(char32_t c : Texts::Characters(text)) {
			if(c > 0xff)
				throw RangeError("a character that cannot be signed");
			// An é, two bytes in UTF-8, becomes the one byte 0xe9.
			bytes += char(c);
		}
		return bytes;
	}

	// Pads to whole blocks, with at least one character.
	Text Encrypt(const Text &text)
	{
		constexpr size_t BLOCK_BYTES = 8;
		if(Deployment::desKey().size() != BLOCK_BYTES)
			throw KeyError("no key to sign with");
		Text bytes = ToSingleBytes(text);
		// Filled up with the character '0', not with zero bytes: 13 bytes get 3 more, and 8 bytes
		// get a whole block of 8.
		bytes.append(BLOCK_BYTES - bytes.size() % BLOCK_BYTES, '0');
		return Encodings::Base64(Encodings::DesEcb(bytes, Deployment::desKey()));
	}
}

void SignedRequests::HttpGet(const Text &url, int timeout, const Http::Answer &callback)
{
	Http::Get(url, timeout, WithoutRefusals(callback));
}

void SignedRequests::HttpPost(const Text &url, const Text &data, int timeout, const Http::Answer &callback)
{
	if(data.empty())
		throw RangeError("nothing to post");
	Log::Info("HTTP POST:" + url + " " + data);
	Http::Post(url, data, timeout, WithoutRefusals(callback));
}

// The signature covers the plain values; the request has them encoded.
Text SignedRequests::GetUrlParamsWithNicai(const Text &nicaiKey, const Params &params)
{
	return GetUrlParamsWithoutNicai(params) + "&" + nicaiKey + "=" + GetMd5(DesNicaiAndBase64(WriteQuery(params, Unencoded)));
}

Text SignedRequests::GetUrlParamsWithCode(const Params &params)
{
	return GetUrlParamsWithoutNicai(params) +
		"&code=" + Encodings::Md5(WriteQuery(params, Unencoded) + Deployment::signText(), "0123456789abcdef");
}

Text SignedRequests::GetUrlParamsWithoutNicai(const Params &params) { return WriteQuery(params, Encodings::UrlEncode); }
Text SignedRequests::GetMd5(const Text &source) { return Encodings::Md5(source); }
Text SignedRequests::DesNicaiAndBase64(const Text &source) { return Encrypt(Deployment::signPrefix() + source + Deployment::signSuffix()); }
Text SignedRequests::DecodeBase64(const Text &source) { return Encodings::FromBase64(source); }
}

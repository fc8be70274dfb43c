#pragma once

#include "engine/system/Http.h"

namespace Rivu {
// HTTP requests with a signature.
class SignedRequests {
public:
	// The callback gets Http::OK and the response, or Http::FAILED and the error. Only HttpGet2 tells a refusal from that.
	static void HttpGet(const Text &url, int timeout, const Http::Answer &callback);
	static void HttpGet2(const Text &url, int timeout, const Http::Answer &callback) { Http::Get(url, timeout, callback); }
	static void HttpPost(const Text &url, const Text &data, int timeout, const Http::Answer &callback = nullptr);

	using Params = std::map<Text, Text>;
	// Signed with the deployment's desKey, for accounts, payments and the game server's address.
	static Text GetUrlParams(const Params &params) { return GetUrlParamsWithNicai("code", params); }
	static Text GetUrlParamsWithNicai(const Text &nicaiKey, const Params &params);
	// Signed with its signText, for sales data.
	static Text GetUrlParamsWithCode(const Params &params);
	static Text GetUrlParamsWithoutNicai(const Params &params);
	static Text AdjustUrl(const Text &url) { return url.ends_with('/') ? url : url + '/'; }
	static Text GetMd5(const Text &source);
	static Text DesNicaiAndBase64(const Text &source);
	static Text DecodeBase64(const Text &source);
};
}

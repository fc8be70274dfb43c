#pragma once

#include "Http.h"

namespace Rivu {
// Questions to servers that ask for a signature, and how one is made.
class SignedRequests {
public:
	// With 0 and the answer, or with -1 and what went wrong; HttpGet2 tells a refusal by -2.
	using HttpCallback = Http::Answer;
	static void HttpGet(const Text &url, int timeout, const HttpCallback &cb);
	static void HttpGet2(const Text &url, int timeout, const HttpCallback &cb) { Http::Get(url, timeout, cb); }
	static void HttpPost(const Text &url, const Text &data, int timeout, const HttpCallback &cb = nullptr);

	// The key of what the player reads when a server gave no answer that makes sense: it is being worked on, it is another one
	// than it says, or there is none.
	static const char *Reason(int code, const Text &error);

	using Params = std::map<Text, Text>;
	static Text GetUrlParams(const Params &params) { return GetUrlParamsWithNicai("code", params); }
	static Text GetUrlParamsWithNicai(const Text &nicaiKey, const Params &params);
	static Text GetUrlParamsWithCode(const Params &params);
	static Text GetUrlParamsWithoutNicai(const Params &params);
	static Text AdjustUrl(const Text &url) { return url.ends_with('/') ? url : url + '/'; }
	static Text GetMd5(const Text &source);
	static Text DesNicaiAndBase64(const Text &source);
	static Text DecodeBase64(const Text &source);
};
}

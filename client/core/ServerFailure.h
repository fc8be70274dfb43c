#pragma once

#include "engine/system/Http.h"

namespace Rivu {
// What the player reads when a server does not answer.
struct ServerFailure {
	static constexpr const char *MAINTENANCE = "服务器正在更新维护，请稍后再试";

	// For a request that has ended with this code and error.
	static const char *TextFor(int code, const Text &error)
	{
		if(code == Http::REFUSED)
			return MAINTENANCE;
		return code && Texts::Contains(error, "certificate") ? "string_untrusted" : "string_networkconnfail";
	}
};
}

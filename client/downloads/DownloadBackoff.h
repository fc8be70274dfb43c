#pragma once

#include "engine/core/Texts.h"

namespace Rivu {
// Backoff between the retries of a download.
class DownloadBackoff {
public:
	// Counts a failure, and returns the seconds until the next try.
	float DelayAfterFailure()
	{
		constexpr float FIRST_SECONDS = 0.5f, MAX_SECONDS = 30;
		constexpr int MAX_DOUBLINGS = 6;
		const int doublings = std::min(failures, MAX_DOUBLINGS);
		++failures;
		return std::min(FIRST_SECONDS * float(1 << doublings), MAX_SECONDS);
	}

	// After a few failures in a row a text tells the player, and optional content is skipped. Single failures mostly pass by themselves.
	bool IsFailing() const { return failures > 2; }

	// Whether to go on without what is missing of these groups, as its download keeps failing.
	bool CanGoOnWithout(const std::vector<Text> &groups) const;

	static const char *FailureTextKey();

private:
	int failures = 0;
};
}

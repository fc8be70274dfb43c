#pragma once

namespace Rivu {
// Backoff between the retries of a download.
class DownloadBackoff {
public:
	// The pauses grow.
	float Next() { return std::min(0.5f * float(1 << std::min(failures++, 6)), 30.f); }
	// Most failures are over before anybody reads of them; after a few the player has to know, and nobody waits for what
	// he can do without.
	bool IsFailing() const { return failures > 2; }
	// The key of a text that says so.
	const char *Word() const;

private:
	int failures = 0;
};
}

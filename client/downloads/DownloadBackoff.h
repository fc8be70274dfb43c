#pragma once

namespace Rivu {
// Backoff between the retries of a download.
class DownloadBackoff {
public:
	float Next() { return std::min(0.5f * float(1 << std::min(failures++, 6)), 30.f); }
	// Most failures pass before the player could read of them. After a few, the player is told, and optional content is not waited for.
	bool IsFailing() const { return failures > 2; }
	// Key of the text that tells the player.
	const char *TextKey() const;

private:
	int failures = 0;
};
}

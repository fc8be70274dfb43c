#pragma once

namespace Rivu {
// Backoff between the retries of a download.
class DownloadBackoff {
public:
	// Counts a failure, and returns the seconds until the next try.
	float Next()
	{
		constexpr float FIRST_SECONDS = 0.5f, MAX_SECONDS = 30;
		constexpr int MAX_DOUBLINGS = 6;
		return std::min(FIRST_SECONDS * float(1 << std::min(failures++, MAX_DOUBLINGS)), MAX_SECONDS);
	}

	// Most failures pass before the player could read of them. After a few, the player is told, and optional content is not waited for.
	bool IsFailing() const { return failures > 2; }

	// Key of the text that tells the player.
	const char *TextKey() const;

private:
	int failures = 0;
};
}

#pragma once

#include "engine/core/Text.h"

namespace Engine {
// Held by one process at a time, and released however that ends.
class FileLock {
public:
	// Waits for the lock, but at most for `timeoutSeconds`.
	explicit FileLock(const Text &path, double timeoutSeconds = 0);
	~FileLock();
	FileLock(const FileLock &) = delete;
	FileLock &operator=(const FileLock &) = delete;
	explicit operator bool() const { return isMine; }

private:
	int file;
	bool isMine = false;
};
}

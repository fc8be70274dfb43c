#pragma once

#include "engine/core/Texts.h"

namespace Rivu {
// The sandbox as a child process, which ends with this one. When it crashes it is started again behind the same address,
// with the same account.
class SandboxProcess {
public:
	// Starts the process without waiting for it.
	SandboxProcess(Text account, Text logFile);
	~SandboxProcess();
	SandboxProcess(const SandboxProcess &) = delete;

	// The last part of the sandbox's address: requests without it are refused. The environment carries the key, which other users can't
	// read, so that it stays the same after a restart.
	static Text Key();
	// Waits until the sandbox answers. Throws when it does not start, and says why.
	const Text &WaitForUrl();
	// None while it does not run.
	std::optional<int> ProcessId() const { return processId; }
	// Starts the sandbox again when it has ended; to be called now and then.
	void RestartIfEnded();

private:
	void Start();

	Text accountFile, logFile, url;
	std::optional<int> processId;
	// The pipe on which the process writes its address; none after that was read.
	std::optional<int> pipe;
	std::chrono::steady_clock::time_point nextStart{};
};
}

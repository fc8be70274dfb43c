#pragma once

#include "Texts.h"

namespace Rivu {
// The sandbox as a program beside this one, for as long as this one lives, however it ends. When it dies it is started
// again behind the same address, with what it has kept.
class SandboxProcess {
public:
	// Throws when it does not start, and says why.
	SandboxProcess(Text books, Text log);
	~SandboxProcess();
	SandboxProcess(const SandboxProcess &) = delete;

	const Text &Url() const { return url; }
	int Process() const { return process; }
	// To be called now and then.
	void Watch();

private:
	// What it says first: its address, or nothing when it has ended.
	Text Start();

	Text books, log, url;
	int process = -1;
	std::chrono::steady_clock::time_point next{};
};
}

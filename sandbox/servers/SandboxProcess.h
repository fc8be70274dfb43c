#pragma once

#include "Texts.h"

namespace Rivu {
// The sandbox as a program beside this one, for as long as this one lives, however it ends. When it dies it is started
// again behind the same address, with what it has kept.
class SandboxProcess {
public:
	// It begins to start, beside whatever comes next here.
	SandboxProcess(Text books, Text log);
	~SandboxProcess();
	SandboxProcess(const SandboxProcess &) = delete;

	// What it serves only those who know it: the last part of its address. The environment carries it, which other users can't read,
	// so that it stays the same when the sandbox is started again.
	static Text Key();
	// Waits until it is there. Throws when it does not start, and says why.
	const Text &Url();
	int Process() const { return process; }
	// To be called now and then.
	void Watch();

private:
	void Start();

	Text books, log, url;
	int process = -1;
	// Through which it says its address, or nothing when it has ended; -1 when that was heard.
	int ear = -1;
	std::chrono::steady_clock::time_point next{};
};
}

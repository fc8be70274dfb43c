#pragma once

#include "sandbox/servers/SandboxProcess.h"

namespace Rivu {
// The sandbox that the game starts for its player, and the player's account there.
class OwnSandbox {
public:
	// Whether a newer version of the game has saved the account. A sandbox of this version would spoil it.
	static bool IsAccountTooNew();

	OwnSandbox();
	const Text &WaitForUrl() { return process.WaitForUrl(); }
	// To be called now and then: starts the sandbox again when it has ended, and tells a player whose account is lost.
	void Update();

private:
	void TellOfLostAccount();

	// Whether the account is lost, and the player does not know it yet.
	bool isLossUntold;
	SandboxProcess process;
	// The scene on display, and since when.
	Text scene;
	double arrivalTime = 0;
};
}

#pragma once

#include "Manifest.h"
#include "engine/scene/Component.h"

namespace Rivu {
// Finds releases with which the game crashes or hangs, and keeps later starts from using them. It watches while the release alone decides
// what comes next: from the start to the login, and from the server's consent to the lobby. Whatever happens while the game waits for the
// player or a server says nothing about the release, and neither does a window that is closed within moments.
class CrashGuard : public Component {
public:
	// Watches the release in use until Suspend, which is called when the game begins to wait for the player or a server.
	static void Begin();
	static void Suspend();

	// Before a release is chosen: learns from the last start. `newest` is the host's release, if that is known.
	static void CheckLastStart(const Obj<Manifest> &newest, const Manifest &proven);
	// Whether this start has to do without the release, because it has failed:
	// - one that never reached the lobby is blocked until the host offers another,
	// - one that did so at an earlier start is left out only this once.
	static bool IsBlocked(const Manifest &release);

	void OnFrame() override;
	void OnAppPause(bool on) override;
	void OnAppQuit() override;

private:
	// How long the watched release has stood still with nothing to wait for; none while no release is watched.
	std::optional<double> idleSeconds;
	static inline Text blockedRelease;
};
}

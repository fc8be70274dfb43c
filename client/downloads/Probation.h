#pragma once

#include "Manifest.h"
#include "engine/scene/Component.h"

namespace Rivu {
// Finds out releases that lead nowhere. A release is on probation while it alone decides what comes next: from the start to the login, and
// from the server's consent to the lobby. When the game crashes or stands still then, the release has failed. Whatever happens while the
// game waits for the player or a server says nothing about it, and neither does a window that is closed within moments.
class Probation : public Component {
public:
	// The release in use is on probation until Suspend, which is called when the game begins to wait for the player or a server.
	static void Begin();
	static void Suspend();

	// Before a release is chosen: learns from the last start. `newest` is the host's release, if that is known.
	static void JudgeLastStart(const Obj<Manifest> &newest, const Manifest &proven);
	// Whether this start has to do without the release, because it has failed:
	// - one that never reached the lobby is barred until the host offers another,
	// - one that did so at an earlier start is left out only this once.
	static bool IsBarred(const Manifest &release);
	static constexpr const char *BEGUN = "begun.txt";
	static constexpr const char *FAILED = "failed.txt";

	void OnFrame() override;
	void OnAppPause(bool on) override;
	void OnAppQuit() override;

private:
	// Seconds of the probation in which nothing was awaited; none while no release is on probation.
	std::optional<double> idleSeconds;
	static inline Text barredRelease;
};
}

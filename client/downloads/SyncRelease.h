#pragma once

#include "ContentHosts.h"
#include "SyncMore.h"
#include "engine/scene/Time.h"

namespace Rivu {
// What the checks of this run have found.
struct ReleaseFindings {
	// AWAY: it gave no answer to the last check. KNOWN: its release is known, and no download has failed since.
	enum Host { UNKNOWN, KNOWN, AWAY };
	Host host = UNKNOWN;
	// The host's release would replace files in use.
	bool isOutdated = false;
	bool arePricesOld = false;
	bool isFullDiskTold = false;
	// When the last check ended.
	double lastCheckTime = Time::NEVER;
};

// Asks the host for its release, downloads the files that this player lacks, and chooses the release in use. It lives on the global
// node and removes itself at the end.
class SyncRelease : public Component {
public:
	// Reports whether the host has answered. Calls during a running check share its result.
	static void Sync(const Callback<void(bool)> &onFinish, const Callback<void(float)> &onProgress);
	static bool IsHostAway();
	static bool IsHostKnown() { return findings.host == KNOWN; }

	// The host may have a new release.
	static void ForgetRelease()
	{
		if(IsHostKnown())
			findings.host = UNKNOWN;
	}

	// Call this when nobody plays: the next check may put another release in use. All later ones only add files to it.
	static void AllowReleaseChange()
	{
		ForgetRelease();
		mayChangeRelease = true;
	}

	static double LastCheckTime() { return findings.lastCheckTime; }
	// The release in use has reached the lobby: later starts can fall back to it.
	static void MarkProven();
	// The game goes on with its old content: without a word the player would never learn why nothing new comes.
	static void TellOfFullDisk();
	// Whether the host has a release that would replace files in use: the next start will use it.
	static bool IsOutdated() { return findings.isOutdated; }
	// The host's tables are newer than those in use, so the server may charge other prices than the player reads.
	static bool ArePricesOld() { return findings.arePricesOld; }

	void OnFrame() override;
	void OnDestroy() override;

	// Seconds that a start waits for the host, unless there is nothing to play with yet. Files that arrive after that replace others from
	// the next start on.
	static inline Owned<double, SyncRelease> maxWaitSeconds = 5;
	static inline Owned<ReleaseFindings, SyncRelease> findings;

private:
	using enum ReleaseFindings::Host;

	// A caller of Sync who has no answer yet.
	struct Waiter {
		Callback<void(bool)> onFinish;
		Callback<void(float)> onProgress;
	};

	void RequestStatus();
	void OnStatus(int code, Text text);
	void OnStatusFailed(int code);
	void OnManifest(Text, bool success);
	void DownloadMissing(const Text &text);
	void UseReleaseIfItOnlyAdds();
	void OnProgress(float fraction);
	void OnFiles(bool);
	// Brings the host's release into use, notes whether the host has answered, and answers all who wait. That happens at the end of the
	// check, and before it when they have waited long enough.
	void AnswerWaiters(ReleaseFindings::Host found);
	void End(ReleaseFindings::Host found);
	void UpdateRelease();
	void ChooseRelease();
	Obj<Manifest> BestRelease(const Obj<Manifest> &proven) const;

	std::vector<Waiter> waiting;
	// Since when they wait. In real time: the game's clock stands still while scenes load.
	double waitStartTime = 0;
	ContentHosts::Host host = ContentHosts::MAIN;
	// One of the two hosts has failed, and the other one is asked.
	bool hasFailed = false;
	// The MD5 of the host's manifest.
	Text md5;
	// The host's release, once it is known.
	Obj<Manifest> newest;

	static inline Ref<SyncRelease> running;
	static inline bool mayChangeRelease = true;
};
}

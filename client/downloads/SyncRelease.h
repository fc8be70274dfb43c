// From one release of the content to the next.
#pragma once

#include "SyncMore.h"

namespace Rivu {
// Asks the host which release it has, fetches what this player lacks of it, and decides which one holds. It stands on what
// outlives scenes, and goes when it is done.
class SyncRelease : public Component {
public:
	// So many seconds a start waits, unless there is nothing yet to play with. What comes later holds from the next one on.
	static inline double patience = 5;

	// Tells whether the host has said what it has. Who asks meanwhile hears the same.
	static void Sync(const Callback<void(bool)> &onFinish, const Callback<void(float)> &onProgress);
	static bool IsHostAway();
	// While somebody plays, the host has got other files than he has, and he lacks some of them: these come at his next start.
	static inline bool isOutdated = false;
	// The release in force has led to the lobby: a start that finds no better one relies on it.
	static void Prove();

	void OnFrame() override;
	void OnDestroy() override;

private:
	void Ask();
	void OnStatus(int code, Text text);
	void OnManifest(Text, bool success);
	void Fetch(const Text &text);
	void Add();
	void OnFiles(bool);
	void Tell(bool success);
	void End(bool success);
	void Choose();

	std::vector<Callback<void(bool)>> waiting;
	Callback<void(float)> onProgress;
	double begun = 0;
	bool isAtFallback = false, isAsked = false;
	Text md5;
	// The host's, once it is known.
	Obj<Manifest> newest;
	static inline Ref<SyncRelease> running;
	// When the host was last found to be away.
	static inline double away = -1e9;
};
}

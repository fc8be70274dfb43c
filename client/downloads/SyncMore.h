// Fetches a batch of files from the content host.
#pragma once

#include "Component.h"
#include "Manifest.h"

namespace Rivu {
// Five at a time. Each that is right is there at once if it belongs to the release in force, and "res_sync_success" tells of
// it; "res_sync_failed" tells of the others.
class SyncMore : public Component {
public:
	static constexpr int MAX_CONCURRENCY = 5;
	// Tells at the end whether all came. Files that another batch is fetching are left to that one.
	static void Sync(const List<Obj<FileInfo>> &rows, const Callback<void(float)> &onProgress, const Callback<void(bool)> &onFinish);
	// Whether the host has told its release, and has had all that was asked for since.
	static inline bool isHostKnown = false;

private:
	void Begin(const Text &file);
	void OnFileProgress(Text file, float fraction);
	void OnFileFinish(Text file, bool success);

	Callback<void(float)> onProgress;
	Callback<void(bool)> onFinish;
	std::deque<Text> pendingList;
	std::map<Text, Obj<FileInfo>> fileHashSet;
	std::map<Text, float> fileProgress;
	std::vector<Text> failedFiles;
};
}

// Fetches a batch of files from the content host.
#pragma once

#include "Manifest.h"
#include "engine/scene/Component.h"

namespace Rivu {
// Downloads five files at a time. A valid file of the release in use is available at once, and "res_sync_success" names it;
// "res_sync_failed" names a failed one.
class SyncMore : public Component {
public:
	static constexpr int MAX_CONCURRENCY = 5;
	// Reports at the end whether all files have arrived. Waits for those that another batch is fetching.
	static void Sync(const SharedList<Obj<FileInfo>> &rows, const Callback<void(float)> &onProgress, const Callback<void(bool)> &onFinish);
	void OnFrame() override { EndWhenComplete(); }

private:
	// Starts the download of the next pending file.
	void BeginNext();
	void OnFileProgress(Text file, float fraction);
	void OnFileFinish(Text file, bool success);
	void EndWhenComplete();
	static void AcceptFile(const Obj<FileInfo> &row);
	static void RejectFile(const Obj<FileInfo> &row);

	Callback<void(float)> onProgress;
	Callback<void(bool)> onFinish;
	// The files that this batch was asked for. Another one may be fetching some of them.
	SharedList<Obj<FileInfo>> rows;
	// Files of this batch whose download has not begun.
	std::deque<Text> pendingList;
	// All files that this batch still has to fetch, by name.
	std::map<Text, Obj<FileInfo>> fileHashSet;
	// How much of each file has arrived, from 0 to 1.
	std::map<Text, float> fileProgress;
};
}

// Fetches one file from the content host.
#pragma once

#include "ContentHosts.h"
#include "engine/scene/Component.h"
#include "engine/system/Http.h"

namespace Rivu {
// Retries once, then switches to the other host. It lives on the global node and removes itself at the end.
class SyncOne : public Component {
public:
	using Progress = Callback<void(Text, float)>;
	using Finish = Callback<void(Text, bool)>;
	static constexpr int SERVER_COUNT = 1;
	static constexpr int RETRY_COUNT = 1;
	static constexpr int TIME_OUT = 300;

	// Reports at the end whether the file has arrived at `savePath`; the caller checks the content before use. Stops at the given size.
	static void Sync(const Text &fileName, const Progress &onProgress, const Finish &onFinish, const Text &savePath, int timeOut,
		int64_t size);
	// The disk was full since the last batch began.
	static bool IsDiskFull() { return isDiskFull; }
	static void ForgetDiskFull() { isDiskFull = false; }

	void OnFrame() override;
	void OnDestroy() override;

private:
	void StartDownload();
	void OnDone(const HttpRequest &answer);
	void OnFailed();
	enum Result { FAILED, ARRIVED };
	void End(Result result);

	static inline bool isDiskFull = false;

	// How often the download can still change to the other host.
	int serverCount = SERVER_COUNT;
	// How often the download can still try again on this host.
	int retryCount = RETRY_COUNT;
	int timeOut = TIME_OUT;
	// The download ends at this number of bytes.
	int64_t size = 0;
	ContentHosts::Host host = ContentHosts::First();
	Text fileName, filePath;
	Progress onProgress;
	Finish onFinish;
	Obj<HttpRequest> request;
};
}

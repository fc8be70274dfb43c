// Fetches one file from the content host.
#pragma once

#include "Component.h"
#include "Http.h"

namespace Rivu {
// Retries once, then falls back to the other host; it begins with the one that worked last, so that a timeout is paid for once
// and not for each file. It stands on what outlives scenes, and goes when it is done.
class SyncOne : public Component {
public:
	using Progress = Callback<void(Text, float)>;
	using Finish = Callback<void(Text, bool)>;
	static constexpr int SERVER_COUNT = 1, RETRY_COUNT = 1, TIME_OUT = 300;

	// Tells at the end whether it came. It lies at that path then; whoever asked checks it before anybody uses it. More bytes
	// than that are not taken.
	static void Sync(const Text &fileName, const Progress &onProgress, const Finish &onFinish, const Text &savePath, int timeOut, int64_t size = 16 << 20);
	// Since the last batch began, something found no room on the device.
	static inline bool isFull = false;
	static inline bool startsAtFallback = false;
	static const Text &Host(bool isOther);
	static Text Url(const Text &root, const Text &file);
	// Makes each address a new one, so that no cache on the way answers.
	static Text Moment();

	void OnFrame() override;
	void OnDestroy() override;

private:
	void Try();
	void OnDone(const HttpRequest &answer);
	void OnFailed();
	void End(bool success);

	int serverCount = SERVER_COUNT, retryCount = RETRY_COUNT, timeOut = TIME_OUT;
	int64_t size = 0;
	bool isAtFallback = startsAtFallback;
	Text fileName, fileUrl, filePath;
	Progress onProgress;
	Finish onFinish;
	Obj<HttpRequest> request;
};
}

#pragma once

#include "client/downloads/DownloadBackoff.h"
#include "client/net/Intent.h"
#include "engine/scene/Component.h"

namespace Rivu {
class DownloadView;

// Downloads the files that a room needs, tries again until they are there, and then enters it. Its card shows the progress.
class RoomDownload : public Component {
public:
	struct Room {
		int roomId;
		Ref<DownloadView> view;
	};

	// What is to be downloaded before the player enters. The assets of every table come on the way there.
	static int64_t MissingBytes(int roomId);

	// Another tap for the same room does not forget what has failed. Another room takes the place of one that waits for its next try.
	void Begin(const Room &wanted);
	bool IsUnderWay() const { return downloading.has_value(); }
	// Whether files arrive. Between two tries another room may take its turn.
	bool IsBusy() const { return IsUnderWay() && !IsPending(&RoomDownload::Retry); }

private:
	struct Download {
		Room room;
		// The wish to enter the room.
		Intent intent = {};
		DownloadBackoff backoff = {};
	};

	void Fetch();
	void OnProgress(float ratio);
	void OnFinish(bool success);
	void Retry();

	std::optional<Download> downloading;
};
}

#pragma once

#include "client/core/Owned.h"
#include "client/core/Raise.h"
#include "client/net/Intent.h"

namespace NS_SLOTS {
// How far the download of a machine is.
struct SlotSyncProgress {
	static constexpr const char *EVENT = "slots_sync_percent";
	Text folder;
	// The part that is downloaded, from 0 to 1.
	float progress = 0;
};

// The download of a machine has ended.
struct SlotSyncResult {
	static constexpr const char *EVENT = "slots_sync_result";
	Text folder;
	bool isComplete = false;
	// The player still waits for the machine, so it opens.
	bool isAwaited = false;
};

// The download of a machine's missing content. It outlives the cell that has started it.
class SlotSyncInfo : public Shared {
public:
	enum State { NONE, SYNCING, DONE, FAILED };

	explicit SlotSyncInfo(Text folder);
	// Finds out how much is missing.
	void CheckSlotSync();
	// Raises SlotSyncProgress and, at the end, SlotSyncResult. A running download goes on, a broken one resumes, and the machine opens at
	// the end.
	void SyncSlotGroups();
	// The player has left: the download goes on, but the machine does not open at its end.
	void StopWaiting() { intent = {}; }
	bool needSync() const { return size > 0; }

	const Text game_folder_name;
	Owned<State, SlotSyncInfo> sync_state = NONE;
	// The bytes of the missing content.
	Owned<int64_t, SlotSyncInfo> size = 0;
	// The part that is downloaded, from 0 to 1.
	Owned<float, SlotSyncInfo> percent = 0;

private:
	void SwitchSyncState(State state, float done);
	void OnProgress(float progress);
	void OnFinish(bool success);

	std::vector<Text> groups;
	// The intent to enter the machine after the download.
	Intent intent;
};
}

#pragma once

#include "client/core/Owned.h"
#include "client/core/Raise.h"
#include "client/downloads/Res.h"
#include "client/net/Intent.h"
#include "client/slots/messages/SlotsDataParser.h"

namespace NS_SLOTS {
// A slot machine as the server offers it.
struct SlotMachine {
	enum State : int32_t { ONLINE, COMING };
	// Any other tag is that of a special machine.
	enum Tag { NO_TAG = -1, NEW = 1, HOT, SOON };

	Text slot_id, slot_name, slot_folder_name;
	int32_t slot_index = 0;
	State slot_state = ONLINE;
	// In how many days the machine opens; 0 if that is unknown.
	int32_t opens_in = 0;
	int32_t slot_tag = 0;
	int64_t grand = 0, major = 0;
	int32_t base_bet = 0;

	bool IsOnline() const { return slot_state == ONLINE; }

	void Read(const Json &in)
	{
		READ(in, slot_id, slot_name, slot_folder_name, slot_index, slot_state, opens_in, slot_tag, grand, major, base_bet);
	}
};

struct SlotSyncProgress {
	static constexpr const char *EVENT = "slots_sync_percent";
	Text folder;
	// The part that is downloaded, from 0 to 1.
	float progress = 0;
};

// The download of a machine's missing content. It outlives the cell that has started it.
class SlotSyncInfo : public Shared {
public:
	// LEFT: the player has left the hall, so the machine does not open at the end. DONE_AFTER: it is complete, but did not open.
	enum State { NONE, SYNCING, LEFT, DONE_AFTER, FAILED, DONE };

	explicit SlotSyncInfo(Text folder);
	// Finds out how much is missing.
	void CheckSlotSync();
	// Triggers "slots_sync_percent" and, at the end, "slots_sync_result" with the folder; `sync_state` tells how it ended. A running
	// download goes on, a broken one resumes, and the machine opens at the end.
	void SyncSlotGroups();
	void SwitchSyncState(State state) { sync_state = state; }
	bool needSync() const { return size > 0; }
	bool IsOnItsWay() const { return sync_state == SYNCING || sync_state == LEFT; }

	const Text game_folder_name;
	Owned<State, SlotSyncInfo> sync_state = NONE;
	// The bytes of the missing content.
	Owned<int64_t, SlotSyncInfo> size = 0;
	// The part that is downloaded, from 0 to 1.
	Owned<float, SlotSyncInfo> percent = 0;

private:
	void OnProgress(float progress);
	void OnFinish(bool success);

	std::vector<Text> groups;
	// The intent to enter the machine after the download.
	Intent intent;
};

// All machines that the server offers, and their downloads.
class SlotMachinesModel : public SlotsDataParser {
public:
	static SlotMachinesModel &Inst() { return Service<SlotMachinesModel>(); }

	// The answer that ends the login: posts "login_finish".
	void ParseSlotMacinesInfo(const Json &result);
	// Adds the machine to `slot_sync_infos`, if it is new there.
	void CheckSlotSync(const Text &folder);
	void Clear();
	// The downloads begin anew, as each language has its own files.
	void ForgetDownloads() { slot_sync_infos = {}; }
	// The highest bet that the player's level allows there; 0 if the machine is not offered.
	int64_t HighestBet(const Text &folder) const;
	// Null for a machine that was never offered.
	Obj<SlotSyncInfo> SyncInfo(const Text &folder) const { return slot_sync_infos.Get(folder, nullptr); }

	static int32_t Count() { return int32_t(Inst().slot_machines.size()); }

	Owned<std::vector<SlotMachine>, SlotMachinesModel> slot_machines;

private:
	Map<Text, Obj<SlotSyncInfo>> slot_sync_infos;
};
}

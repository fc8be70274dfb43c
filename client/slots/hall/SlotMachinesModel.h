#pragma once

#include "SlotSyncInfo.h"
#include "client/slots/messages/SlotsDataParser.h"

namespace NS_SLOTS {
// A slot machine as the server offers it.
struct SlotMachine {
	enum State : int { ONLINE, COMING };
	// Any other tag is that of a special machine.
	enum Tag { NO_TAG = -1, NEW = 1, HOT, SOON };

	Text slot_id, slot_name, slot_folder_name;
	int slot_index = 0;
	State slot_state = ONLINE;
	// In how many days the machine opens; 0 if that is unknown.
	int opens_in = 0;
	int slot_tag = 0;
	int64_t grand = 0, major = 0;
	int base_bet = 0;

	bool IsOnline() const { return slot_state == ONLINE; }
	// Whether the hall has the same card for both, apart from the jackpots.
	bool LooksLike(const SlotMachine &other) const;

	void Read(const Json &in)
	{
		READ(in, slot_id, slot_name, slot_folder_name, slot_index, slot_state, opens_in, slot_tag, grand, major, base_bet);
	}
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
	// The highest bet that the player's level allows there; none if the server has not told it.
	std::optional<int64_t> HighestBet(const Text &folder) const;
	// Opens that machine with the bets that the level allows.
	void Enter(const Text &folder, int gameId) const;
	// Null for a machine that was never offered.
	Obj<SlotSyncInfo> SyncInfo(const Text &folder) const { return slot_sync_infos.Get(folder, nullptr); }

	static int Count() { return int(Inst().slot_machines.size()); }

	Owned<std::vector<SlotMachine>, SlotMachinesModel> slot_machines;

private:
	Map<Text, Obj<SlotSyncInfo>> slot_sync_infos;
};
}

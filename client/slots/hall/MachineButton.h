#pragma once

#include "SlotMachinesModel.h"
#include "engine/core/Texts.h"
#include "engine/scene/Component.h"

namespace NS_SLOTS {
// A button that leads to a slot machine. Missing content is downloaded first; the machine then opens, unless the player has left.
class MachineButton : public Component {
public:
	void OnBtnEnter();
	void OnSyncPercent(const SlotSyncProgress &progress);
	void OnSyncResult(const SlotSyncResult &result);
	void OnDestroy() override;
	bool NeedSync() const { return syncInfo && syncInfo->needSync(); }
	bool IsSyncing() const { return syncInfo && syncInfo->sync_state() == SlotSyncInfo::SYNCING; }

	int gameId() const { return Texts::ParseInt32(slot.slot_id).value_or(0); }
	const Text &gameFolderName() const { return slot.slot_folder_name; }

protected:
	void SetMachine(const SlotMachine &machine);
	// The machine's picture with its name, as in the hall.
	Ref<Node> ShowFace(Ref<Node> parent) const;
	virtual void ShowSync() {}

	SlotMachine slot;
	Obj<SlotSyncInfo> syncInfo;

private:
	Text gameName() const;
	void Enter();
};
}

#pragma once

#include "Component.h"
#include "SlotMachinesModel.h"

namespace NS_SLOTS {
// Leads to a slot machine, from wherever it is shown. What is missing of it is fetched first, and the player enters when it
// has come, unless he has gone elsewhere meanwhile.
class MachineDoor : public Component {
public:
	void OnBtnEnter();
	void OnSyncPercent(Args args);
	void OnSyncResult(Args args);
	void OnDestroy() override;
	bool NeedSync() const { return syncInfo && syncInfo->needSync; }

	int gameId = 0;
	Text gameName, gameFolderName;

protected:
	void SetMachine(const SlotMachine &machine);
	// Its picture with its name, as the hall has it.
	Ref<Node> ShowFace(Ref<Node> parent) const;
	// How far it has come.
	virtual void ShowSync() {}

	SlotMachine slot;
	Obj<SlotSyncInfo> syncInfo;

private:
	void Enter();
};
}

#pragma once

#include "Component.h"
#include "SlotMachinesModel.h"

namespace NS_SLOTS {
class SlotsJackpotRoll;

// A slot machine in the hall, under its own picture. A tap leads there; what is missing of the machine is fetched first,
// and the player enters when it has come, unless he has gone elsewhere meanwhile.
class SlotsGameCell : public Component {
public:
	// As the server lists it at that place.
	void SetGameInfo(int position);
	void OnBtnEnter();
	void OnSyncPercent(Args args);
	void OnSyncResult(Args args);
	void OnDestroy() override;

	// A machine that can be played, and one that is still to come.
	Ref<Node> online, coming;
	Ref<Image> slot_icon, tag_tips;
	Ref<Node> tag_sync;
	// Over the part that has still to come.
	Ref<Image> slot_mask;
	Ref<Slider> loading_bar;
	Ref<Lettering> loading_percent;
	Ref<SlotsJackpotRoll> slot_jackpot_roll;
	int gameId = 0;
	Text gameName, gameFolderName;

private:
	void ShowTag();
	void ShowSync();
	void Enter();

	SlotMachine slot;
	Obj<SlotSyncInfo> syncInfo;
};
}

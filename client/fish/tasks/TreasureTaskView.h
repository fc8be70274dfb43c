#pragma once

#include "TreasureMessages.h"
#include "client/fish/table/TableEvents.h"
#include "engine/scene/Component.h"

namespace Rivu {
class TreasureRank;
class TreasureTaskPanel;
class TreasureWin;

// Follows the server's messages through a treasure race of all players at the table.
class TreasureTaskView : public Component {
public:
	void OnStart() override;
	void OnTreasure(const Obj<MsgTreasureTask> &task);
	void OnWin(const Obj<MsgTreasureTask> &task);
	void OnPlayerLeave(const PlayerLeft &player);
	// Called at a new table, where no race runs yet.
	void OnTableInfo();

private:
	void PrepareRace(int taskId);
	void StartRace(const MsgTreasureTask &task);
	void Announce(int taskId, float withinSeconds);
	void CountDown();
	void EndRace(const Obj<MsgTreasureTask> &task);
	void EndWithoutWinner();
	Routine ShowWinner(Text name, Obj<MsgTreasureTask> task);
	void ShowRanks(const MsgTreasureTask &task);
	void HideRanks();
	void TreasureRewardFly(const Obj<MsgTreasureTask> &task);

	// Whether the player has seen the announcement of a race that is about to start.
	bool isAnnounced = false;
	Ref<TreasureRank> treasureRank;
	Ref<TreasureTaskPanel> treasurePanel;
	// The winner's name, while it is shown.
	Ref<TreasureWin> winBanner;
};
}

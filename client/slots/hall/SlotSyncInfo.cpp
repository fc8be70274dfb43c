/*
 * Downloads the missing content of one machine and reports it through events. State, size and
 * percent are set before an event is raised, so listeners can read them here.
 */
#include "SlotSyncInfo.h"

#include "client/downloads/Res.h"

using namespace std;

namespace NS_SLOTS {
SlotSyncInfo::SlotSyncInfo(Text folder) : game_folder_name(std::move(folder)), groups{game_folder_name} { CheckSlotSync(); }

void SlotSyncInfo::CheckSlotSync() { size = Rivu::Res::CheckGroups(groups); }

void SlotSyncInfo::SyncSlotGroups()
{
	// Renewed before the check for a running download, so that a player who left and presses again
	// is still let in at its end.
	intent = Intent::Begin();
	if(sync_state == SYNCING)
		return;
	CheckSlotSync();
	SwitchSyncState(SYNCING, 0.01f);
	Rivu::Res::SyncGroups({this, &SlotSyncInfo::OnProgress}, {this, &SlotSyncInfo::OnFinish}, groups);
}

void SlotSyncInfo::SwitchSyncState(State state, float done)
{
	sync_state = state;
	percent = done;
}

void SlotSyncInfo::OnProgress(float progress)
{
	percent = progress;
	Rivu::Raise(SlotSyncProgress{.folder = game_folder_name, .progress = progress});
}

void SlotSyncInfo::OnFinish(bool success)
{
	// A failed download still counts as complete if the groups can be done without.
	const bool isComplete = success || Rivu::Res::CanPlayWithout(groups);
	if(isComplete) {
		size = 0;
		SwitchSyncState(DONE, 1);
	}
	else
		SwitchSyncState(FAILED, 0);
	Rivu::Raise(SlotSyncResult{.folder = game_folder_name, .isComplete = isComplete, .isAwaited = isComplete && intent.IsCurrent()});
}
}

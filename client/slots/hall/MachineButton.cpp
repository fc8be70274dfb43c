/*
 * Takes the player from a button to its slot machine, at once or after a download. SetMachine must
 * come first, as it fetches the download record that the other methods use. That record is shared
 * by the buttons of the same folder, so the download's events are matched by folder name.
 */
#include "MachineButton.h"

#include "client/View.h"
#include "client/downloads/SyncRelease.h"
#include "client/player/Where.h"
#include "client/ui/tips/MessageTip.h"

namespace NS_SLOTS {
void MachineButton::OnBtnEnter()
{
	// An opens_in of 0 means that the day is unknown, so the general text is shown instead of a
	// number of days.
	if(!slot.IsOnline()) {
		Text opensLater = Texts::Format(Config::Str("string_machine_opens"), {slot.opens_in});
		return MessageTip::ShowText(slot.opens_in ? opensLater : "string_coming_soon");
	}
	if(!NeedSync())
		return Enter();
	// At another machine, through the quest's map, the player goes on there meanwhile.
	if(!Where::IsAtMachine())
		Slots::ChooseMachine(gameFolderName(), gameId());
	// During a running download this starts no second one, but it renews the wish to enter at its
	// end.
	syncInfo->SyncSlotGroups();
	ShowSync();
}

void MachineButton::OnSyncPercent(const SlotSyncProgress &progress)
{
	if(progress.folder == gameFolderName())
		ShowSync();
}

void MachineButton::OnSyncResult(const SlotSyncResult &result)
{
	if(!syncInfo || result.folder != gameFolderName())
		return;
	// The display is refreshed for any outcome. A download that is complete but no longer awaited
	// ends with that.
	ShowSync();
	if(!result.isComplete)
		MessageTip::ShowText(SyncRelease::IsOutdated() ? "string_newcontent" : "string_machine_broken_off");
	else if(result.isAwaited)
		Enter();
}

void MachineButton::OnDestroy()
{
	if(IsSyncing())
		syncInfo->StopWaiting();
}

void MachineButton::SetMachine(const SlotMachine &machine)
{
	slot = machine;
	// Without a record NeedSync and IsSyncing are false and OnSyncResult returns early, so a
	// machine that is not online never downloads or opens from here.
	syncInfo = slot.IsOnline() ? SlotMachinesModel::Inst().SyncInfo(gameFolderName()) : nullptr;
}

Ref<Node> MachineButton::ShowFace(Ref<Node> parent) const
{
	DestroyChildren(parent);
	Ref<Node> face = Asset::LoadPrefab(parent, "slots_entrance", Slots::LowerName(gameFolderName()));
	if(!face)
		return nullptr;
	if(Ref<Node> name = face->Find("name"))
		name->Get<Label>()->text = gameName();
	return face;
}

Text MachineButton::gameName() const { return Config::Str("game_type_" + slot.slot_id); }

// The server may know machines that this version does not.
void MachineButton::Enter()
{
	if(!Asset::FindTemplate(Slots::LowerName(gameFolderName()) + "_prefab", "GameView"))
		return MessageTip::ShowText("string_coming_soon");
	SlotMachinesModel::Inst().Enter(gameFolderName(), gameId());
}

REFLECT(MachineButton, Component)
{
	METHODS(OnBtnEnter);
	HEARS(SlotSyncProgress, OnSyncPercent);
	HEARS(SlotSyncResult, OnSyncResult);
}
}

#include "SlotsGameCell.h"

#include "MessageTip.h"
#include "SlotsAudio.h"
#include "SlotsJackpotRoll.h"
#include "SlotsLevelModel.h"
#include "View.h"

using namespace std;

namespace NS_SLOTS {
void SlotsGameCell::SetGameInfo(int position)
{
	slot = SlotMachinesModel::Inst().slot_machines.at(size_t(position));
	gameId = 0;
	Texts::TryInt32(slot.slot_id, gameId);
	gameFolderName = slot.slot_folder_name;
	gameName = Config::Str("game_type_" + slot.slot_id);
	bool isOnline = !slot.slot_state;
	Text picture = Slots::LowerName(gameFolderName);
	if(Ref<Node> face = Asset::LoadPrefab(online, "slots_entrance", picture)) {
		face->localPos = {0, gameId == Slots::FRUIT_STAND ? 33.f : 10.f, 0};
		if(Ref<Node> name = face->Find("name"))
			name->Get<Label>()->text = gameName;
	}
	coming->SetActive(!isOnline);
	slot_jackpot_roll->node->SetActive(isOnline && gameId != Slots::FRUIT_STAND);
	node->Find("Frame")->SetActive(gameId != Slots::FRUIT_STAND);
	if(!isOnline)
		slot_icon->sprite = Asset::LoadSprite("atlas_slot_entrance", "entrance_icon_" + picture);
	ShowTag();
	slot_jackpot_roll->Show(slot.grand, slot.major);
	syncInfo = isOnline ? SlotMachinesModel::Inst().SyncInfo(gameFolderName) : nullptr;
	ShowSync();
}

void SlotsGameCell::ShowTag()
{
	static const map<int, const char *> TAGS{{1, "new"}, {2, "hot"}, {3, "soon"}};
	auto tag = TAGS.find(slot.slot_state ? 3 : slot.slot_tag);
	Text name = tag == TAGS.end() ? "special" : tag->second;
	tag_tips->sprite = Asset::LoadSprite("atlas_slot_entrance", "entrance_tag_" + name);
	tag_tips->node->Find("text")->Get<Label>()->text = Config::Str("string_machine_" + name);
}

void SlotsGameCell::ShowSync()
{
	bool isOnItsWay = syncInfo && syncInfo->IsOnItsWay();
	tag_sync->SetActive(syncInfo && syncInfo->needSync && !isOnItsWay);
	slot_mask->node->SetActive(isOnItsWay);
	loading_bar->node->SetActive(isOnItsWay);
	if(isOnItsWay) {
		slot_mask->fillAmount = 1 - syncInfo->percent;
		loading_bar->SetValue(syncInfo->percent);
		loading_percent->text = to_string(int(syncInfo->percent * 100)) + "%";
	}
}

void SlotsGameCell::OnBtnEnter()
{
	SlotsAudio::PlayEffect("ui_click");
	if(slot.slot_state)
		return MessageTip::Tell("string_coming_soon");
	if(!syncInfo || !syncInfo->needSync)
		return Enter();
	Slots::Choose(gameFolderName, gameId);
	syncInfo->SyncSlotGroups();
	ShowSync();
}

// The server may know machines that this version does not.
void SlotsGameCell::Enter()
{
	if(!Asset::Find(Slots::LowerName(gameFolderName) + "_prefab", "GameView"))
		return MessageTip::Tell("string_coming_soon");
	Slots::Enter(gameFolderName, gameId, SlotMachinesModel::Inst().HighestBet(gameFolderName));
}

void SlotsGameCell::OnSyncPercent(Args args)
{
	if(args.At(0).As<Text>() == gameFolderName)
		ShowSync();
}

void SlotsGameCell::OnSyncResult(Args args)
{
	if(args.At(0).As<Text>() != gameFolderName)
		return;
	ShowSync();
	if(!args.At(1).As<bool>())
		MessageTip::Tell("string_machine_broken_off");
	else if(args.At(2).As<bool>())
		Enter();
}

// The download goes on, but its end leads nowhere.
void SlotsGameCell::OnDestroy()
{
	if(syncInfo && syncInfo->IsOnItsWay())
		syncInfo->SwitchSyncState(SlotSyncInfo::LEFT);
}

REFLECT(SlotsGameCell, Component)
{
	FIELDS(online, coming, slot_icon, tag_tips, tag_sync, slot_mask, loading_bar, loading_percent, slot_jackpot_roll, gameId, gameName, gameFolderName);
	METHODS(OnBtnEnter);
	HEARS("slots_sync_percent", OnSyncPercent);
	HEARS("slots_sync_result", OnSyncResult);
}
}

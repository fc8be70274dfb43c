#include "UnlockFishRoomBox.h"

#include "Logic.h"
#include "Me.h"
#include "RoomList.h"
#include "TableSender.h"
#include "View.h"
#include "WeaponLevelUpGiftData.h"

namespace Rivu {
namespace { enum { AT_300 = 2114, AT_3000 = 2127, AT_8000 = 2134 }; }

int UnlockFishRoomBox::RoomOf(int weaponId) { return weaponId == AT_300 ? 28002 : weaponId == AT_3000 ? 28003 : weaponId == AT_8000 ? 28005 : 0; }

// The first one is taken by everybody.
void UnlockFishRoomBox::Init(int paramId)
{
	weaponId = paramId;
	closeBtn->SetActive(weaponId != AT_300);
	times_300show->SetActive(weaponId == AT_300);
	times_3000show->SetActive(weaponId == AT_3000);
	times_8000show->SetActive(weaponId == AT_8000);
}

void UnlockFishRoomBox::Go2Room()
{
	const int roomId = RoomOf(weaponId);
	// He is told what it asks for, and stays here.
	if(const RoomList::RoomInfo *room = RoomList::GetRoomInfo(roomId); room && Me::gold < room->minGold) {
		CloseBtnEvent();
		return Logic::EnterGameRoom(roomId, true);
	}
	WeaponLevelUpGiftData::isGoNextRoom |= weaponId == AT_3000;
	Logic::enterRoomId = roomId;
	RoomList::autoQuickStart = RoomList::isUnlockNewRoom = true;
	NetSender::LeaveGame();
}

void UnlockFishRoomBox::CloseBtnEvent()
{
	CloseWindow();
	EventCenter::Trigger("weapon_upgrade_gift_panel_show");
}

void UnlockFishRoomBox::OnBtnOutside()
{
	if(closeBtn->IsActive())
		CloseBtnEvent();
}

REFLECT(UnlockFishRoomBox, WindowBase)
{
	FIELDS(closeBtn, times_300show, times_3000show, times_8000show);
	METHODS(Init, Go2Room, CloseBtnEvent, OnBtnOutside);
}
}

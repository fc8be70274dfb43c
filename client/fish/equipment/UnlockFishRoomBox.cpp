#include "UnlockFishRoomBox.h"

#include "Logic.h"
#include "Me.h"
#include "RoomList.h"
#include "TableSender.h"
#include "View.h"
#include "WeaponLevelUpGiftData.h"

namespace Rivu {
namespace { enum { SECOND = 28002, THIRD, FIFTH = 28005 }; }

int UnlockFishRoomBox::RoomOf(int weaponId)
{
	for(int room : {SECOND, THIRD, FIFTH})
		if(RoomList::IsOpenFor(room, weaponId) && !RoomList::IsOpenFor(room, weaponId - 1))
			return room;
	return 0;
}

// The first one is taken by everybody.
void UnlockFishRoomBox::Init(int paramId)
{
	weaponId = paramId;
	int roomId = RoomOf(weaponId);
	closeBtn->SetActive(roomId != SECOND);
	times_300show->SetActive(roomId == SECOND);
	times_3000show->SetActive(roomId == THIRD);
	times_8000show->SetActive(roomId == FIFTH);
}

void UnlockFishRoomBox::Go2Room()
{
	const int roomId = RoomOf(weaponId);
	// He is told what it asks for, and stays here.
	if(const RoomList::RoomInfo *room = RoomList::GetRoomInfo(roomId); room && Me::gold < room->minGold) {
		CloseBtnEvent();
		return Logic::EnterGameRoom(roomId, true);
	}
	WeaponLevelUpGiftData::isGoNextRoom |= roomId == THIRD;
	Logic::enterRoomId = roomId;
	RoomList::autoQuickStart = RoomList::isUnlockNewRoom = true;
	NetSender::LeaveGame();
}

void UnlockFishRoomBox::CloseBtnEvent()
{
	CloseWindow();
	EventCenter::Trigger("weapon_upgrade_gift_panel_show");
}

void UnlockFishRoomBox::OnBtnOutside() { CloseBtnEvent(); }

REFLECT(UnlockFishRoomBox, WindowBase)
{
	FIELDS(closeBtn, times_300show, times_3000show, times_8000show);
	METHODS(Init, Go2Room, CloseBtnEvent, OnBtnOutside);
}
}

#include "UnlockFishRoomBox.h"

#include "Logic.h"
#include "RoomId.h"
#include "RoomList.h"
#include "TableSender.h"
#include "View.h"
#include "WeaponLevelUpGiftData.h"

using namespace std;

namespace Rivu {
optional<int> UnlockFishRoomBox::RoomUnlockedBy(int weaponId)
{
	const optional<int> room = NewestRoom(weaponId);
	return room == NewestRoom(weaponId - 1) ? nullopt : room;
}

optional<int> UnlockFishRoomBox::NewestRoom(int weaponId)
{
	optional<int> newest;
	for(int room : {RoomId::CORAL_GARDEN, RoomId::SUNKEN_CITY, RoomId::STORM_OCEAN}) {
		if(RoomList::IsOpenFor(room, weaponId))
			newest = room;
	}
	return newest;
}

void UnlockFishRoomBox::Init(int paramId)
{
	weaponId = paramId;
	const optional<int> roomId = RoomUnlockedBy(weaponId);
	// Every player has to see the first better room.
	closeBtn->SetActive(roomId != RoomId::CORAL_GARDEN);
	times_300show->SetActive(roomId == RoomId::CORAL_GARDEN);
	times_3000show->SetActive(roomId == RoomId::SUNKEN_CITY);
	times_8000show->SetActive(roomId == RoomId::STORM_OCEAN);
}

void UnlockFishRoomBox::Go2Room()
{
	const int roomId = RoomUnlockedBy(weaponId).value_or(Logic::ANY_ROOM);
	// Without enough coins the player gets a message and stays.
	if(Logic::ObstacleTo(roomId) == Logic::COINS) {
		CloseBtnEvent();
		return Logic::EnterGameRoom(roomId, Logic::ANOTHER_TABLE);
	}
	if(roomId == RoomId::SUNKEN_CITY)
		WeaponLevelUpGiftData::OfferInNextRoom();
	RoomList::GoTo({.roomId = roomId, .way = NextTable::INTO_UNLOCKED_ROOM});
	NetSender::LeaveGame();
}

void UnlockFishRoomBox::CloseBtnEvent()
{
	CloseWindow();
	EventCenter::Trigger("weapon_upgrade_gift_panel_show");
}

// Early taps are probably shots.
void UnlockFishRoomBox::OnBtnOutside()
{
	constexpr double READ_SECONDS = 4;
	if(Time::GameTime() > openTime + READ_SECONDS)
		CloseBtnEvent();
}

REFLECT(UnlockFishRoomBox, WindowBase)
{
	FIELDS(closeBtn, times_300show, times_3000show, times_8000show);
	METHODS(Init, Go2Room, CloseBtnEvent, OnBtnOutside);
}
}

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

void UnlockFishRoomBox::Init(int paramId)
{
	constexpr float SHOWN = 10;
	roomId = RoomOf(paramId);
	title->text = Config::Str("string_room" + std::to_string(roomId % 100));
	Destroy(node, SHOWN);
}

void UnlockFishRoomBox::Go2Room()
{
	Destroy(node);
	// He is told what it asks for, and stays here.
	if(const RoomList::RoomInfo *room = RoomList::GetRoomInfo(roomId); room && Me::gold < room->minGold)
		return Logic::EnterGameRoom(roomId, true);
	WeaponLevelUpGiftData::isGoNextRoom |= roomId == THIRD;
	Logic::enterRoomId = roomId;
	RoomList::autoQuickStart = RoomList::isUnlockNewRoom = true;
	NetSender::LeaveGame();
}

REFLECT(UnlockFishRoomBox, Component)
{
	FIELDS(title);
	METHODS(Init, Go2Room);
}
}

/*
 * Keeps the server's list of rooms and answers which of them a cannon opens. Each "room_list"
 * message replaces the whole list, which scripts can also do through Init. The searches compare
 * only `minWeapon`; the gold that a room asks for plays no part in them.
 */
#include "RoomList.h"

#include "Destination.h"
#include "client/core/Statics.h"
#include "client/net/HandleJson.h"
#include "client/net/NetCenter.h"
#include "client/tables/Config.h"

namespace Rivu {
void RoomList::Init(const RoomListMessage &msg)
{
	// Rooms missing from the new list must vanish. GetRoomInfo returns pointers into this map, so
	// don't keep one across this call.
	dict = {};
	for(const RoomListMessage::Room &room : msg.rooms) {
		dict.Set(room.rid,
			{
				.roomId = room.rid,
				.roomName = Config::Str(room.sceneName),
				.minGold = room.min_chip,
				.minWeapon = room.gLv,
			});
	}
}

const RoomList::RoomInfo *RoomList::DeepestFor(int weaponId)
{
	const RoomInfo *deepest = nullptr;
	for(int id : dict.Keys()) {
		const RoomInfo *room = GetRoomInfo(id);
		// Strictly greater: of two rooms that ask for the same cannon, the first one visited
		// stays.
		const bool isDeeper = !deepest || room->minWeapon > deepest->minWeapon;
		if(isDeeper && weaponId >= room->minWeapon)
			deepest = room;
	}
	return deepest;
}

const RoomList::RoomInfo *RoomList::OpenedBy(int weaponId, int cannonBefore)
{
	const RoomInfo *room = DeepestFor(weaponId);
	// With rooms for cannons 1, 5 and 10, going from 4 to 12 gives the room for 10, not the one
	// for 5. Going from 10 to 12 gives null, as that room was open already.
	return room && room->minWeapon > cannonBefore ? room : nullptr;
}

HANDLE("room_list", const MsgRoomList &msg) { RoomList::Init(msg); }

REFLECT_STATICS(RoomList)
{
	this->AddStaticProperty(
		"autoQuickStart", &Destination::SkipsLobby, +[](bool skipsLobby) {
			// Setting the value that already holds must not touch the destination.
			if(skipsLobby == Destination::SkipsLobby())
				return;
			Destination::Set({
				.roomId = Destination::table().roomId,
				.way = skipsLobby ? NextTable::AT_ONCE : NextTable::THROUGH_LOBBY,
			});
		});
	this->AddStatic("Init", &HandleJson<MsgRoomList, &RoomList::Init>);
	this->AddStatic(
		"GetRoomInfo", +[](int id) {
			const RoomList::RoomInfo *room = RoomList::GetRoomInfo(id);
			if(!room)
				return Json();
			return Json{
				{"roomId", room->roomId},
				{"roomName", room->roomName},
				{"minGold", room->minGold},
				{"minWeapon", room->minWeapon},
			};
		});
}
}

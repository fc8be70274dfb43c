/*
 * Tells what a number of extra diamonds would bring, by comparing the best cannon affordable with
 * and without them. A newly opened room is named first; failing that, the better cannon's
 * multiple.
 */
#include "Unlocks.h"

#include "client/core/Numbers.h"
#include "client/models/RoomList.h"
#include "client/player/Me.h"
#include "client/tables/Config.h"
#include "client/tables/Weapons.h"
#include "engine/core/Format.h"

using namespace std;

namespace Rivu {
Text Unlocks::By(int64_t diamonds, Wording wording)
{
	const int affordable = Config::GetBestAffordableCannon(Me::weaponId(), Me::diamond());
	// With 100 diamonds owned and 50 asked about, this finds the best cannon for 150, to compare
	// with the one for 100.
	const int unlocked = Config::GetBestAffordableCannon(Me::weaponId(), Me::diamond() + diamonds);
	if(unlocked == affordable)
		return "";
	if(const RoomList::RoomInfo *room = RoomList::OpenedBy(unlocked, affordable))
		return wording == NAME ? room->roomName : DescribeNewRoom(affordable, unlocked);

	const auto multiple = Config::weapons.Get(unlocked, &Config::Weapon::multiple);
	return Texts::Format(Config::Str(wording == NAME ? "string_room_cannon" : "string_cannon_up_to"), {Numbers::Format(multiple)});
}

Text Unlocks::DescribeNewRoom(int weaponId, int betterCannonId)
{
	// OpenedBy takes the better cannon first, the reverse of this method's own order.
	const RoomList::RoomInfo *room = RoomList::OpenedBy(betterCannonId, weaponId);
	return room ? Texts::Format(Config::Str("string_opens_room"), {room->roomName}) : "";
}
}

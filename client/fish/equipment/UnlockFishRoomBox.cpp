#include "UnlockFishRoomBox.h"

#include "client/View.h"
#include "client/core/CannonLevel.h"
#include "client/fish/play/Logic.h"
#include "client/fish/table/TableSender.h"
#include "client/models/Destination.h"
#include "client/models/RoomList.h"
#include "client/player/Me.h"
#include "client/store/offers/WeaponLevelUpGiftData.h"
#include "client/ui/notices/PopUpQueue.h"
#include "client/ui/windows/LateTaps.h"
#include "client/ui/windows/Popup.h"

using namespace std;

namespace Rivu {
namespace {
	// The Abyss opens with the forge, which has a window of its own: the box tells of the room before it.
	const RoomList::RoomInfo *NewestAnnounced(int weaponId) { return RoomList::DeepestFor(min(weaponId, CannonLevel::WITH_FORGE - 1)); }
}

void UnlockFishRoomBox::OpenFor(int weaponId)
{
	constexpr float READ_SECONDS = 1.2f;
	PopUpQueue::Add(PopUpQueue::RESULT, [weaponId] {
		const RoomList::RoomInfo *room = RoomList::OpenedBy(weaponId);
		if(!room || room != NewestAnnounced(max<int>(weaponId, Me::weaponId())))
			return;
		if(Ref<UnlockFishRoomBox> box = Popup::Show<UnlockFishRoomBox>("ui_game_ui", "unlock_fishroom")) {
			box->Init(weaponId);
			// The player may still be pressing for the next cannon, and a tap outside closes the box unread.
			LateTaps::LockButtons(box->node, READ_SECONDS);
		}
	});
}

void UnlockFishRoomBox::Init(int weaponId)
{
	const map<int, Ref<Node>> announcements{
		{RoomKind::CORAL_GARDEN, times_300show}, {RoomKind::SUNKEN_CITY, times_3000show}, {RoomKind::STORM_OCEAN, times_8000show}};
	const RoomList::RoomInfo *room = RoomList::OpenedBy(weaponId);
	if(!room || !announcements.contains(room->roomId))
		return CloseWindow();
	roomId = room->roomId;
	for(const auto &[id, announcement] : announcements)
		announcement->SetActive(id == roomId);
	// Every player has to see the first better room.
	closeBtn->SetActive(roomId != RoomKind::CORAL_GARDEN);
}

void UnlockFishRoomBox::Go2Room()
{
	// Without enough coins the player gets a message and stays.
	if(Logic::ObstacleTo(roomId) == Logic::COINS) {
		CloseBtnEvent();
		return Logic::EnterGameRoom(roomId, Logic::ANOTHER_TABLE);
	}
	if(roomId == RoomKind::SUNKEN_CITY)
		WeaponLevelUpGiftData::OfferInNextRoom();
	Destination::Set({.roomId = roomId, .way = NextTable::INTO_UNLOCKED_ROOM});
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

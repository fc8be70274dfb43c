/*
 * Shows a card for each room, locks those that the player's cannon does not open, and starts a
 * download when an open room lacks files. Most methods walk through Rooms, which a subclass can
 * extend, so locks, download views and taps also cover the rooms it adds. Refresh decides which
 * cards are visible, and EnterRoom accepts only a room with a visible card.
 */
#include "LobbyMode.h"

#include "DownloadView.h"
#include "RoomDownload.h"
#include "client/View.h"
#include "client/fish/play/Logic.h"
#include "client/player/Me.h"
#include "client/player/PlayerEvents.h"
#include "client/tables/Readable.h"
#include "client/tables/Weapons.h"
#include "client/ui/tips/MessageTip.h"
#include "engine/anim/Skeleton.h"
#include "engine/core/Texts.h"

using namespace std;

namespace Rivu {
void LobbyMode::OnStart()
{
	// Has to exist before OnFetched or EnterRoom runs, as both use it without a check.
	roomDownload = node->Add<RoomDownload>();
	Refresh();
	ShowLocks();
	CheckAllRoomRes();
}

void LobbyMode::OnFetched()
{
	// During a download the views are left alone, because CheckAllRoomRes would call ShowDownload
	// on those of rooms that still lack files.
	if(!roomDownload->IsUnderWay())
		CheckAllRoomRes();
}

void LobbyMode::OnGameData()
{
	Refresh();
	ShowLocks();
}

bool LobbyMode::IsAdvanced()
{
	// One of the two is enough. Level 12 with the X8000 cannon still counts as a beginner, level
	// 13 with any cannon does not.
	constexpr int LAST_BEGINNERS_LEVEL = 12, LAST_BEGINNERS_CANNON = CannonLevel::X8000;
	return Me::level() > LAST_BEGINNERS_LEVEL || Me::weaponId() > LAST_BEGINNERS_CANNON;
}

vector<LobbyMode::Room> LobbyMode::Rooms() const
{
	return {
		{.roomId = RoomKind::SHALLOW_BAY, .card = room1, .download = download1},
		{.roomId = RoomKind::CORAL_GARDEN, .card = room2, .download = download2},
		{.roomId = RoomKind::SUNKEN_CITY, .card = room3, .download = download3},
		{.roomId = RoomKind::STORM_OCEAN, .card = room4, .download = download4},
	};
}

void LobbyMode::Refresh()
{
	if(!IsAdvanced())
		return;

	// Advanced players see the fourth room in place of the first one.
	room1->node->SetActive(false);
	room4->node->SetActive(true);
	const float distance = room4->node->localPos.x - room3->node->localPos.x;
	// Refresh runs again with new game data, so the cards must not drift further left each time.
	// With cards 2 to 4 at 0, 300 and 600 the distance is 300, and they move to -300, 0 and 300.
	// On the next call each would move by another 300, but these lower limits hold them where they
	// are.
	float leftmost = -distance;
	for(Ref<Skeleton> card : {room2, room3, room4}) {
		card->node->localPos = {max(card->node->localPos.x - distance, leftmost), 0, 0};
		leftmost += distance;
	}
}

void LobbyMode::EnterRoom(int roomId)
{
	for(const Room &room : Rooms()) {
		// Two cards can stand for the same room, as in LobbyModeNew. The visible one is taken, so
		// that the progress appears on its view.
		if(room.roomId == roomId && room.card->node->IsActive())
			return EnterRoom(room);
	}
}

void LobbyMode::EnterRoom(const Room &room)
{
	// Logic tells of an obstacle, before any download.
	if(RoomDownload::MissingBytes(room.roomId) < 1 || Logic::ObstacleTo(room.roomId) != Logic::NO_OBSTACLE)
		return Logic::EnterRoom(room.roomId, Logic::ANOTHER_TABLE);
	// Reached only if files are missing and nothing else keeps the player out.
	if(roomDownload->IsBusy())
		return MessageTip::ShowText("string_resourcedownloading");
	CheckAllRoomRes();
	roomDownload->Begin({.roomId = room.roomId, .view = room.download});
}

void LobbyMode::ShowLocks()
{
	for(const Room &room : Rooms()) {
		// A room that the server does not offer stays closed.
		const bool isOpen = RoomList::IsOpenFor(room.roomId, Me::weaponId());
		room.card->node->Find("lock")->SetActive(!isOpen);
		room.card->Play(isOpen ? "start" : "dark", Skeleton::LOOP);
		// A locked room is not marked as hot.
		if(Ref<Node> hot = room.card->node->Find("hot"))
			hot->SetActive(isOpen);
		// Without data from the server the card keeps the labels it has.
		if(const RoomList::RoomInfo *info = RoomList::GetRoomInfo(room.roomId))
			ShowConditions(room.card->node, *info);
	}
}

void LobbyMode::CheckAllRoomRes()
{
	for(const Room &room : Rooms()) {
		const bool isMissing = RoomDownload::MissingBytes(room.roomId) >= 1;
		// A card may do without a download view.
		if(!room.download)
			continue;
		room.download->node->SetActive(isMissing);
		if(isMissing)
			room.download->ShowDownload();
	}
}

void LobbyMode::ShowConditions(Ref<Node> card, const RoomList::RoomInfo &info)
{
	// Cards have different labels: sets only those that this card has.
	auto setText = [card](const Text &part, const Text &text) {
		if(Ref<Node> label = card->Find(part))
			label->Get<Label>()->text = text;
	};
	Obj<Config::Weapon> weapon = Config::GetWeapon(info.minWeapon);
	// An unknown weapon counts as a multiple of 0. In the same way, a minimum of 0 gold is raised
	// to 1 below.
	const Text multiple = Readable::FormatMinNumber(weapon ? weapon->multiple : 0);
	setText("name", info.roomName);
	setText("need/text", Readable::FormatMinNumber(max(info.minGold, int64_t(1))) + "+");
	setText("lock/pill/text", Texts::Format(Config::Str("string_room_cannon"), {multiple}));
}

REFLECT(LobbyMode, Component)
{
	FIELDS(room1, room2, room3, room4, download1, download2, download3, download4);
	METHODS(OnBtnRoom1, OnBtnRoom2, OnBtnRoom3, OnBtnRoom4);
	ON_EVENT("evt_get_hall_gamedata_sucess", OnGameData);
	ON_EVENT("evt_room_fetched", OnFetched);
	HEARS(CoinsChanged, ShowLocks);
}
}

#include "LobbyMode.h"

#include "DownloadView.h"
#include "LobbyModeTips.h"
#include "client/View.h"
#include "client/downloads/Res.h"
#include "client/fish/play/Logic.h"
#include "client/player/Me.h"
#include "client/player/PlayerEvents.h"
#include "client/tables/Readable.h"
#include "client/tables/Weapons.h"
#include "client/ui/notices/PopUpQueue.h"
#include "client/ui/scenes/SceneLoading.h"
#include "client/ui/tips/MessageTip.h"
#include "client/ui/windows/Popup.h"
#include "client/ui/windows/UI.h"
#include "engine/anim/Skeleton.h"
#include "engine/anim/Tween.h"
#include "engine/core/Texts.h"

using namespace std;

namespace Rivu {
namespace {
	constexpr float BUTTONS_WIDTH = 91, CARD_WIDTH = 286;

	bool IsAdvanced()
	{
		constexpr int32_t LAST_BEGINNERS_LEVEL = 12, LAST_BEGINNERS_CANNON = CannonLevel::X8000;
		return Me::level > LAST_BEGINNERS_LEVEL || Me::weaponId > LAST_BEGINNERS_CANNON;
	}
}

void LobbyMode::OnStart()
{
	Refresh();
	ShowLocks();
	CheckAllRoomRes();
}

void LobbyMode::OnGameData(Args)
{
	Refresh();
	ShowLocks();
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
	constexpr float CARD_DISTANCE = 350;
	if(!IsAdvanced())
		return;

	// Advanced players see the fourth room in place of the first one.
	room1->node->SetActive(false);
	room4->node->SetActive(true);
	float leftmost = -CARD_DISTANCE;
	for(Ref<Skeleton> card : {room2, room3, room4}) {
		card->node->localPos = {max(card->node->localPos.x - CARD_DISTANCE, leftmost), 0, 0};
		leftmost += CARD_DISTANCE;
	}
}

void LobbyMode::EnterRoom(int roomId)
{
	for(const Room &room : Rooms()) {
		if(room.roomId == roomId && room.card->node->IsActive())
			return EnterRoom(room);
	}
}

void LobbyMode::EnterRoom(const Room &room)
{
	const int64_t size = Res::CheckGroups(room.AssetGroups());
	// Logic tells of an obstacle, before any download.
	if(size < 1 || Logic::ObstacleTo(room.roomId) != Logic::NO_OBSTACLE)
		return Logic::EnterRoom(room.roomId, Logic::ANOTHER_TABLE);
	if(IsDownloading())
		return MessageTip::ShowText("string_resourcedownloading");

	// Another tap for the same room does not forget what has failed. Another room takes the place of one that waits for its next try.
	if(!downloading || downloading->room.card != room.card) {
		CheckAllRoomRes();
		downloading = RoomDownload{.room = room};
	}
	downloading->intent = Intent::Begin();
	room.download->node->SetActive(true);
	room.download->ShowWaiting(size);
	DownloadRoom();
}

void LobbyMode::ShowLocks()
{
	for(const Room &room : Rooms()) {
		// A room that the server does not offer stays closed.
		const bool isOpen = RoomList::IsOpenFor(room.roomId, Me::weaponId);
		room.card->node->Find("lock")->SetActive(!isOpen);
		room.card->Play(isOpen ? "start" : "dark", Skeleton::LOOP);
		// A locked room is not marked as hot.
		if(Ref<Node> hot = room.card->node->Find("hot"))
			hot->SetActive(isOpen);
		if(const RoomList::RoomInfo *info = RoomList::GetRoomInfo(room.roomId))
			ShowConditions(room.card->node, *info);
	}
}

void LobbyMode::CheckAllRoomRes()
{
	for(const Room &room : Rooms()) {
		const bool isMissing = Res::CheckGroups(room.AssetGroups()) >= 1;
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
	const Text multiple = Readable::FormatMinNumber(weapon ? weapon->multiple : 0);
	setText("name", info.roomName);
	setText("need/text", Readable::FormatMinNumber(max(info.minGold, int64_t(1))) + "+");
	setText("lock/pill/text", Texts::Format(Config::Str("string_room_cannon"), {multiple}));
}

void LobbyMode::DownloadRoom()
{
	Cancel(&LobbyMode::RetryDownload);
	Res::SyncGroups({this, &LobbyMode::OnProgress}, {this, &LobbyMode::OnFinish}, downloading->room.AssetGroups());
}

void LobbyMode::OnProgress(float ratio) { downloading->room.download->SetProgress(ratio); }

void LobbyMode::OnFinish(bool success)
{
	if(!success && !downloading->backoff.CanGoOnWithout(downloading->room.AssetGroups())) {
		Log::Warning("Enter room failed! room=" + to_string(downloading->room.roomId));
		return CallIn(&LobbyMode::RetryDownload, downloading->backoff.DelayAfterFailure());
	}

	const RoomDownload done = *exchange(downloading, nullopt);
	done.room.download->node->SetActive(false);
	CheckAllRoomRes();
	if(done.intent.IsCurrent())
		Logic::EnterRoom(done.room.roomId, Logic::ANOTHER_TABLE);
}

void LobbyMode::RetryDownload()
{
	if(downloading->backoff.IsFailing())
		MessageTip::ShowText(downloading->backoff.TextKey());
	DownloadRoom();
}

// Cards fade while they go below the side buttons. After a swipe the cards below the buttons are invisible.
void LobbyModeNew::OnFrame()
{
	constexpr float FIRST_SHARE = 0.3f, LAST_SHARE = 0.7f;
	const float end = list->Parent()->BoxWithoutNotch().Width() - BUTTONS_WIDTH;
	for(const Room &room : ListedRooms()) {
		Ref<Node> card = room.card->node;
		const float middle = list->localPos.x + card->localPos.x;
		const float half = CARD_WIDTH * card->localScale.x / 2;
		const float covered = max(BUTTONS_WIDTH - (middle - half), middle + half - end);
		Ref<CanvasGroup> group = card->GetOrAdd<CanvasGroup>();
		group->alpha = clamp((LAST_SHARE - covered / (2 * half)) / (LAST_SHARE - FIRST_SHARE), 0.f, 1.f);
		group->blocksTouches = group->alpha > 0;
	}
}

void LobbyModeNew::OnArrival(Args)
{
	PopUpQueue::Add(PopUpQueue::NEWS, [view = Ref<LobbyModeNew>(this)] {
		if(view && LobbyModeTips::IsDue() && view->HidesOpenRoom())
			Popup::Show("ui_lobby", "lobby_mode_tips");
	});
}

vector<LobbyMode::Room> LobbyModeNew::Rooms() const
{
	vector<Room> rooms = LobbyMode::Rooms();
	// Of these two cards for the same room, Refresh shows one.
	rooms.push_back({.roomId = RoomKind::ABYSS, .card = room5, .download = download5});
	rooms.push_back({.roomId = RoomKind::ABYSS, .card = room5_external, .download = download5_external});
	return rooms;
}

void LobbyModeNew::Refresh()
{
	const bool hasMachines = Me::showMachinesInLobby;
	room5->node->SetActive(hasMachines);
	machines->SetActive(hasMachines);
	room5_external->node->SetActive(!hasMachines);
	room1->node->SetActive(!IsAdvanced());
	PlaceCards();

	if(RoomList::IsOpenFor(RoomKind::SUNKEN_CITY, Me::weaponId)) {
		// Advanced players start at the rooms for their cannon.
		ScrollPast(CountLowerRooms());
	}
	else if(!exchange(showed, true)) {
		// For players with weaker cannons the list scrolls back from its third card, once: so they see that there are more rooms.
		constexpr float LOOK_SECONDS = 1, SCROLL_SECONDS = 2;
		ScrollPast(2);
		Tween::MoveX(list, 0, SCROLL_SECONDS)->Delay(LOOK_SECONDS)->Ease(EaseType::QuintOut);
	}
}

vector<LobbyMode::Room> LobbyModeNew::ListedRooms() const
{
	vector<Room> listed = Rooms();
	erase_if(listed, [this](const Room &room) { return room.card == room5_external || !room.card->node->IsActive(); });
	return listed;
}

// Between the side buttons lie as many whole cards as there is room for, at most a tenth smaller than drawn. A swipe ends with whole
// cards there, too.
void LobbyModeNew::PlaceCards()
{
	constexpr float MIN_SCALE = 0.9f;
	constexpr float MIN_GAP = 14, MAX_GAP = 48;
	constexpr float LIST_HEIGHT = 500;
	const vector<Room> rooms = ListedRooms();
	const float space = list->Parent()->BoxWithoutNotch().Width() - 2 * BUTTONS_WIDTH;
	const int fitting = int((space + MIN_GAP) / (CARD_WIDTH * MIN_SCALE + MIN_GAP));
	const auto visible = float(clamp(fitting, 1, int(rooms.size())));
	const float scale = clamp((space - (visible - 1) * MIN_GAP) / (visible * CARD_WIDTH), MIN_SCALE, 1.f);
	const float width = CARD_WIDTH * scale;
	const float gap = visible > 1 ? clamp((space - visible * width) / (visible - 1), MIN_GAP, MAX_GAP) : MAX_GAP;
	const float step = width + gap;
	// The remaining space is shared by both sides.
	const float margin = BUTTONS_WIDTH + max(0.f, space - visible * step + gap) / 2;

	for(size_t i = 0; i < rooms.size(); ++i) {
		rooms[i].card->node->localPos = {margin + width / 2 + float(i) * step, 0, 0};
		rooms[i].card->node->localScale = {scale, scale, 1};
	}
	list->size = {2 * margin + float(rooms.size()) * step - gap, LIST_HEIGHT};
	list->Parent()->Get<ScrollView>()->step = step;
}

// Stops at the last card, which a long screen reaches sooner.
void LobbyModeNew::ScrollPast(int cards)
{
	const float end = min(list->Parent()->BoxWithoutNotch().Width() - list->size.x, 0.f);
	list->localPos.x = max(-float(cards) * list->Parent()->Get<ScrollView>()->step, end);
}

int LobbyModeNew::CountLowerRooms()
{
	const bool hasStormOcean = RoomList::IsOpenFor(RoomKind::STORM_OCEAN, Me::weaponId);
	const bool hasAbyss = RoomList::IsOpenFor(RoomKind::ABYSS, Me::weaponId);
	// Without the machines, the Abyss stands outside the list, which then begins one room deeper.
	if(!Me::showMachinesInLobby)
		return hasStormOcean ? 2 : 1;
	if(hasAbyss)
		return 2;
	return hasStormOcean ? 1 : 0;
}

// Whether the player has to swipe to see an open room.
bool LobbyModeNew::HidesOpenRoom() const
{
	const float end = list->Parent()->BoxWithoutNotch().Width() - BUTTONS_WIDTH;
	return ranges::any_of(ListedRooms(), [&](const Room &room) {
		return RoomList::IsOpenFor(room.roomId, Me::weaponId) && list->localPos.x + room.card->node->localPos.x > end;
	});
}

REFLECT(LobbyMode, Component)
{
	FIELDS(room1, room2, room3, room4, download1, download2, download3, download4);
	METHODS(OnBtnRoom1, OnBtnRoom2, OnBtnRoom3, OnBtnRoom4);
	ON_EVENT("evt_get_hall_gamedata_sucess", OnGameData);
	ON_EVENT("evt_room_fetched", OnFetched);
	HEARS(CoinsChanged, OnCoinsChange);
}

REFLECT(LobbyModeNew, LobbyMode)
{
	FIELDS(room5, room5_external, download5, download5_external, machines, list);
	METHODS(OnBtnRoom5);
	ON_EVENT("evt_lobby_mode", OnLobbyMode);
	ON_EVENT("evt_lobby_arrival", OnArrival);
}
}

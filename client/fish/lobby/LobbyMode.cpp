#include "LobbyMode.h"

#include "DownloadView.h"
#include "Game.h"
#include "Listen.h"
#include "Logic.h"
#include "Me.h"
#include "MessageTip.h"
#include "PopUpQueue.h"
#include "Popup.h"
#include "Readable.h"
#include "Res.h"
#include "RoomId.h"
#include "RoomList.h"
#include "SceneLoading.h"
#include "Settings.h"
#include "Skeleton.h"
#include "Texts.h"
#include "Tween.h"
#include "UI.h"
#include "View.h"
#include "Weapons.h"

using namespace std;

namespace Rivu {
namespace {
	constexpr float BUTTONS_WIDTH = 91, CARD_WIDTH = 286;

	bool IsAdvanced() { return Me::level > 12 || Me::weaponId > 2133; }
}

void LobbyMode::OnStart()
{
	if(IsAdvanced())
		Refresh();
	CheckRooms();
	CheckAllRoomRes();
}

void LobbyMode::OnGameData(Args)
{
	if(IsAdvanced())
		Refresh();
	CheckRooms();
}

vector<LobbyMode::Room> LobbyMode::Rooms() const
{
	return {{1, RoomId::SHALLOW_BAY, room1, download1, {}}, {2, RoomId::CORAL_GARDEN, room2, download2, {"game2"}},
		{3, RoomId::SUNKEN_CITY, room3, download3, {"game2", "game3"}},
		{4, RoomId::STORM_OCEAN, room4, download4, {"game2", "game3", "game4"}}};
}

// Advanced players see the fourth room in place of the first one.
void LobbyMode::Refresh()
{
	room1->node->SetActive(false);
	room4->node->SetActive(true);
	float stop = -350;
	for(Ref<Skeleton> card : {room2, room3, room4}) {
		card->node->localPos = {max(card->node->localPos.x - 350, stop), 0, 0};
		stop += 350;
	}
}

// A room that the server does not offer stays closed.
void LobbyMode::CheckRooms()
{
	for(const Room &room : Rooms()) {
		const RoomList::RoomInfo *info = RoomList::GetRoomInfo(room.roomId);
		bool isOpen = info && Me::weaponId >= info->minWeapon;
		room.card->node->Find("lock")->SetActive(!isOpen);
		SetOpen(room, isOpen);
		// A locked room is not marked as hot.
		if(Ref<Node> hot = room.card->node->Find("hot"))
			hot->SetActive(isOpen);
		if(!info)
			continue;
		// Cards have different labels: sets only those that this card has.
		auto tell = [&](const Text &part, const Text &words) {
			if(Ref<Node> text = room.card->node->Find(part))
				text->Get<Label>()->text = words;
		};
		Obj<Config::Weapon> weapon = Config::GetWeapon(info->minWeapon);
		tell("name", info->roomName);
		tell("need/text", Readable::FormatMinNumber(max(info->minGold, int64_t(1))) + "+");
		tell("lock/pill/text",
			Texts::Format(Config::Str("string_room_cannon"), {Readable::FormatMinNumber(weapon ? weapon->multiple : 0)}));
	}
}

void LobbyMode::SetOpen(const Room &room, bool isOpen) { room.card->Set(0, isOpen ? "start" : "dark", true); }

void LobbyMode::CheckAllRoomRes()
{
	for(const Room &room : Rooms()) {
		bool isMissing = Res::CheckGroups(nullptr, room.groups) >= 1;
		if(!room.download)
			continue;
		room.download->node->SetActive(isMissing);
		if(isMissing)
			room.download->ShowDownload();
	}
}

void LobbyMode::EnterRoomNumber(int number)
{
	for(const Room &room : Rooms())
		if(room.number == number)
			return EnterRoom(room);
}

void LobbyMode::EnterRoom(Room room)
{
	int64_t size = Res::CheckGroups(nullptr, room.groups);
	// For a locked room EnterRoom tells why; no download is needed.
	const RoomList::RoomInfo *info = RoomList::GetRoomInfo(room.roomId);
	if(size < 1 || (info && (Me::weaponId < info->minWeapon || Me::gold < info->minGold)))
		return Logic::EnterRoom(room.roomId, true);
	if(downloading)
		return MessageTip::ShowText("string_resourcedownloading");
	intent = Intent::Begin();
	room.download->node->SetActive(true);
	room.download->ShowWaiting(size);
	DownloadRoom(room);
}

void LobbyMode::DownloadRoom(Room room)
{
	downloading = true;
	Res::SyncGroups({this,
						[this, room](float ratio) {
							if(!destroyed)
								room.download->SetProgress(ratio);
						}},
		{this, [this, room](bool success) { OnFinish(room, success); }}, room.groups);
}

void LobbyMode::OnFinish(Room room, bool success)
{
	downloading = false;
	if(destroyed)
		return;
	if(success || (backoff.IsFailing() && Res::CanPlayWithout(room.groups))) {
		backoff = {};
		room.download->node->SetActive(false);
		CheckAllRoomRes();
		if(intent.IsCurrent())
			Logic::EnterRoom(room.roomId, true);
	}
	else {
		Log::Warning("Enter room failed! room=" + to_string(room.roomId));
		Run(&LobbyMode::RetryDownload, room);
	}
}

Routine LobbyMode::RetryDownload(Room room)
{
	co_await Seconds(backoff.Next());
	if(backoff.IsFailing())
		MessageTip::ShowText(backoff.TextKey());
	if(!downloading)
		DownloadRoom(room);
}

void LobbyModeNew::OnStart()
{
	Refresh();
	CheckRooms();
	CheckAllRoomRes();
}

void LobbyModeNew::OnArrival(Args)
{
	PopUpQueue::Add(PopUpQueue::NEWS, [view = Ref<LobbyModeNew>(this)] {
		if(view && view->HidesOpenRoom())
			Popup::Show("ui_lobby", "lobby_mode_tips");
	});
}

// Whether the player has to swipe to see an open room.
bool LobbyModeNew::HidesOpenRoom() const
{
	float end = list->Parent()->ClearBox().Width() - BUTTONS_WIDTH;
	return ranges::any_of(Rooms(), [&](const Room &room) {
		return room.card->node->IsActive() && RoomList::IsOpenFor(room.roomId, Me::weaponId) &&
			list->localPos.x + room.card->node->localPos.x > end;
	});
}

void LobbyModeNew::OnGameData(Args)
{
	Refresh();
	CheckRooms();
}

vector<LobbyMode::Room> LobbyModeNew::Rooms() const
{
	vector<Room> rooms = LobbyMode::Rooms();
	vector<Text> all{"game2", "game3", "game4", "game5"};
	rooms.push_back({5, RoomId::ABYSS, room5, download5, all});
	rooms.push_back({6, RoomId::ABYSS, room5_external, download5_external, all});
	return rooms;
}

void LobbyModeNew::Refresh()
{
	bool hasMachines = Me::showMachinesInLobby, isAdvanced = IsAdvanced();
	room5->node->SetActive(hasMachines);
	machines->SetActive(hasMachines);
	room5_external->node->SetActive(!hasMachines);
	room1->node->SetActive(!isAdvanced);
	float each = PlaceCards();

	// Advanced players start at the rooms for their cannon.
	auto isOpen = [](int room) { return RoomList::IsOpenFor(room, Me::weaponId); };
	// Stops at the last card, which a long screen reaches sooner.
	auto begin = [&](float x) { list->localPos.x = max(x, min(list->Parent()->ClearBox().Width() - list->size.x, 0.f)); };
	if(isOpen(RoomId::SUNKEN_CITY))
		begin(-each * float(hasMachines ? isOpen(RoomId::ABYSS) + isOpen(RoomId::STORM_OCEAN) : 1 + isOpen(RoomId::STORM_OCEAN)));
	else if(!exchange(showed, true)) {
		begin(-2 * each);
		Tween::MoveX(list, 0, 2)->Delay(1);
	}
}

// Between the side buttons lie as many whole cards as there is room for, at most a tenth smaller than drawn. A swipe ends
// where that is so again. Returns the way from card to card.
float LobbyModeNew::PlaceCards()
{
	constexpr float MIN_SCALE = 0.9f, MIN_GAP = 14, MAX_GAP = 48;
	vector<Ref<Node>> cards;
	for(Ref<Skeleton> card : {room1, room2, room3, room4, room5})
		if(card->node->IsActive())
			cards.push_back(card->node);
	float room = list->Parent()->ClearBox().Width() - 2 * BUTTONS_WIDTH;
	int shown = clamp(int((room + MIN_GAP) / (CARD_WIDTH * MIN_SCALE + MIN_GAP)), 1, int(cards.size()));
	float scale = clamp((room - float(shown - 1) * MIN_GAP) / (float(shown) * CARD_WIDTH), MIN_SCALE, 1.f), width = CARD_WIDTH * scale;
	float gap = shown > 1 ? clamp((room - float(shown) * width) / float(shown - 1), MIN_GAP, MAX_GAP) : MAX_GAP, each = width + gap;
	// Whatever is left over lies on both sides.
	float margin = BUTTONS_WIDTH + max(0.f, room - float(shown) * each + gap) / 2;
	for(size_t i = 0; i < cards.size(); ++i) {
		cards[i]->localPos = {margin + width / 2 + float(i) * each, 0, 0};
		cards[i]->localScale = {scale, scale, 1};
	}
	list->size = {2 * margin + float(cards.size()) * each - gap, 500};
	list->Parent()->Get<ScrollView>()->step = each;
	return each;
}

// Cards fade before they lie below the side buttons.
void LobbyModeNew::OnFrame()
{
	constexpr float FADING_WAY = 40;
	float end = list->Parent()->ClearBox().Width() - BUTTONS_WIDTH;
	for(Ref<Skeleton> card : {room1, room2, room3, room4, room5}) {
		float middle = list->localPos.x + card->node->localPos.x, half = CARD_WIDTH * card->node->localScale.x / 2;
		float covered = max(BUTTONS_WIDTH - (middle - half), middle + half - end);
		Ref<CanvasGroup> group = card->node->GetOrAdd<CanvasGroup>();
		group->alpha = clamp(1 - covered / FADING_WAY, 0.f, 1.f);
		group->blocksTouches = group->alpha > 0;
	}
}

void LobbyModeTips::OnStart()
{
	bool isDue = !showed && RoomList::IsOpenFor(RoomId::SUNKEN_CITY, Me::weaponId) && enteredRoom;
	bool isNew = Settings::GetInt("lobby_mode_tips_showed") != 1;
	showed |= isDue;
	if(isDue && isNew)
		Settings::SetInt("lobby_mode_tips_showed", 1);
	else
		Destroy(node);
}

LISTEN("table_info", Args)
{
	LobbyModeTips::enteredRoom = true;
	if(Game::RoomKind() >= RoomId::SUNKEN_CITY)
		Settings::SetInt("lobby_mode_tips_showed", 1);
}

REFLECT(LobbyMode, Component)
{
	FIELDS(room1, room2, room3, room4, download1, download2, download3, download4);
	METHODS(OnBtnRoom1, OnBtnRoom2, OnBtnRoom3, OnBtnRoom4);
	ON_EVENT("evt_get_hall_gamedata_sucess", OnGameData);
	ON_EVENT("evt_room_fetched", OnFetched);
	ON_EVENT("gold_info_change", OnGoldChange);
}

REFLECT(LobbyModeNew, LobbyMode)
{
	FIELDS(room5, room5_external, download5, download5_external, machines, list);
	METHODS(OnBtnRoom5);
	ON_EVENT("evt_lobby_mode", OnLobbyMode);
	ON_EVENT("evt_lobby_arrival", OnArrival);
}

REFLECT(LobbyModeTips, Component) { METHODS(CloseWindow, OnBtnOk); }
}

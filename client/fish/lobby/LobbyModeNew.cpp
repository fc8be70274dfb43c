#include "LobbyModeNew.h"

#include "DownloadView.h"
#include "LobbyModeTips.h"
#include "client/View.h"
#include "client/player/Me.h"
#include "client/ui/notices/PopUpQueue.h"
#include "client/ui/windows/Popup.h"
#include "engine/anim/Skeleton.h"
#include "engine/anim/Tween.h"

using namespace std;

namespace Rivu {
namespace {
	constexpr float BUTTONS_WIDTH = 97;
}

// Cards fade while they go below the side buttons. After a swipe the cards below the buttons are invisible.
void LobbyModeNew::OnFrame()
{
	constexpr float FIRST_SHARE = 0.3f, LAST_SHARE = 0.7f;
	const float end = list->Parent()->BoxWithoutNotch().Width() - BUTTONS_WIDTH;
	for(const Room &room : ListedRooms()) {
		Ref<Node> card = room.card->node;
		const float middle = list->localPos.x + card->localPos.x;
		const float half = card->size.x * card->localScale.x / 2;
		const float covered = max(BUTTONS_WIDTH - (middle - half), middle + half - end);
		Ref<CanvasGroup> group = card->GetOrAdd<CanvasGroup>();
		group->alpha = clamp((LAST_SHARE - covered / (2 * half)) / (LAST_SHARE - FIRST_SHARE), 0.f, 1.f);
		group->blocksTouches = group->alpha > 0;
	}
}

void LobbyModeNew::OnArrival()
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
	const bool hasMachines = Me::showMachinesInLobby();
	room5->node->SetActive(hasMachines);
	machines->SetActive(hasMachines);
	room5_external->node->SetActive(!hasMachines);
	room1->node->SetActive(!IsAdvanced());
	PlaceCards();

	if(RoomList::IsOpenFor(RoomKind::SUNKEN_CITY, Me::weaponId())) {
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
	const vector<Room> rooms = ListedRooms();
	const float cardWidth = rooms.front().card->node->size.x;
	const float space = list->Parent()->BoxWithoutNotch().Width() - 2 * BUTTONS_WIDTH;
	const int fitting = int((space + MIN_GAP) / (cardWidth * MIN_SCALE + MIN_GAP));
	const auto visible = float(clamp(fitting, 1, int(rooms.size())));
	const float scale = clamp((space - (visible - 1) * MIN_GAP) / (visible * cardWidth), MIN_SCALE, 1.f);
	const float width = cardWidth * scale;
	const float gap = visible > 1 ? clamp((space - visible * width) / (visible - 1), MIN_GAP, MAX_GAP) : MAX_GAP;
	const float step = width + gap;
	// The remaining space is shared by both sides.
	const float margin = BUTTONS_WIDTH + max(0.f, space - visible * step + gap) / 2;

	for(size_t i = 0; i < rooms.size(); ++i) {
		rooms[i].card->node->localPos = {margin + width / 2 + float(i) * step, 0, 0};
		rooms[i].card->node->localScale = {scale, scale, 1};
	}
	list->size.x = 2 * margin + float(rooms.size()) * step - gap;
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
	const bool hasStormOcean = RoomList::IsOpenFor(RoomKind::STORM_OCEAN, Me::weaponId());
	const bool hasAbyss = RoomList::IsOpenFor(RoomKind::ABYSS, Me::weaponId());
	// Without the machines, the Abyss stands outside the list, which then begins one room deeper.
	if(!Me::showMachinesInLobby())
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
		return RoomList::IsOpenFor(room.roomId, Me::weaponId()) && list->localPos.x + room.card->node->localPos.x > end;
	});
}

REFLECT(LobbyModeNew, LobbyMode)
{
	FIELDS(room5, room5_external, download5, download5_external, machines, list);
	METHODS(OnBtnRoom5);
	ON_EVENT("evt_lobby_mode", Refresh);
	ON_EVENT("evt_lobby_arrival", OnArrival);
}
}

/*
 * Lays the visible docks of a screen into the slots of its columns, and keeps the side columns off
 * the screen's edges. The subclasses add their docks to the node first and then call
 * DockManager::Init, whose Refresh collects them from there. Later changes set `refresh`, and
 * OnLateFrame lays all docks anew.
 */
#include "DockManager.h"

#include "EventCenter.h"
#include "SceneLoading.h"
#include "TableSeat.h"
#include "UI.h"

using namespace std;

namespace Rivu {
void DockManager::Init()
{
	Refresh();
	EventCenter::Listen("device_orientation", {this, &DockManager::OnEventDeviceOrientation});
	PlaceColumns();
}

void DockManager::Release() { EventCenter::Ignore("device_orientation", {this, &DockManager::OnEventDeviceOrientation}); }

void DockManager::AddDocks(const Text &screen)
{
	for(const Class *dock : DockPlace::On(screen))
		node->Add(*dock);
}

void DockManager::OnLateFrame()
{
	// Cleared first, so a request made during Refresh is kept for the next frame.
	if(exchange(refresh, false))
		Refresh();
}

void DockManager::Refresh()
{
	// In the order of Dock::Position, which is the index here.
	const List<Ref<Node>> *columns[] = {&leftEdge, &left, &leftNext, &rightEdge, &right, &rightNext, &top, &bottom, &bottomBig};
	int taken[size(columns)] = {};
	vector<Ref<Dock>> docks;
	auto isBefore = [](Ref<Dock> a, Ref<Dock> b) { return a->CompareTo(*b) < 0; };
	// Inserting at the upper bound sorts by rank and keeps equal ranks in the order found. Ranks
	// 7, 3, 7 in one column take slots 1, 0 and 2.
	for(Ref<Dock> dock : node->GetAll<Dock>())
		if(dock->visible && dock->pos >= 0 && size_t(dock->pos) < size(columns))
			docks.insert(ranges::upper_bound(docks, dock, isBefore), dock);
	for(Ref<Dock> dock : docks)
		Guarded("dock", [&] { Set(*columns[dock->pos], taken[dock->pos]++, dock); });
}

void DockManager::Set(const List<Ref<Node>> &slots, int index, Ref<Dock> dock)
{
	// A dock beyond the last slot of its column gets no place.
	if(index < slots.Size())
		dock->Show(slots.At(index));
}

void DockManager::PlaceColumns()
{
	// The slots hall goes first, even while `playing` is set. There, a leftSpace of 30 puts `left`
	// at 90 and `leftNext` at 150; the right columns count inwards with negative values.
	float edge = SceneLoading::currentScene == "slots_hall" ? 60 : TableSeat::playing ? 40 : 48;
	auto place = [](const List<Ref<Node>> &slots, float x) {
		for(Ref<Node> slot : slots)
			slot->localPos.x = x;
	};
	place(leftEdge, UI::leftSpace);
	place(left, edge + UI::leftSpace);
	place(leftNext, 120 + UI::leftSpace);
	place(rightEdge, -UI::rightSpace);
	place(right, -edge - UI::rightSpace);
	place(rightNext, -120 - UI::rightSpace);
}

void DockManagerLobby::Init()
{
	AddDocks("lobby");
	DockManager::Init();
}

void DockManagerLobby::OnShowLeftMenu(Args args)
{
	// Switches the slots and not the docks, whose own `visible` stays as it is.
	for(Ref<Node> slot : left)
		slot->SetActive(!args.At(0).As<bool>());
}

void DockManagerGame::Init()
{
	AddDocks("game");
	DockManager::Init();
}

// In arena rooms the menu stands on the side of the own seat.
void DockManagerGame::CoverByMenu(bool on)
{
	bool isArena = TableSeat::roomId >= 280100000;
	// Only the first slot gives way. In an arena room that happens at seats 2 and 4, elsewhere at
	// any seat.
	if(leftNext.Size() && (!isArena || TableSeat::seatId == 2 || TableSeat::seatId == 4))
		leftNext.At(0)->SetActive(!on);
}

REFLECT(DockManager, Component)
{
	FIELDS(leftEdge, left, leftNext, rightEdge, right, rightNext, top, bottom, bottomBig);
	METHODS(Refresh);
}
REFLECT(DockManagerLobby, DockManager) { HEARS("evt_show_lobby_left_menu", OnShowLeftMenu); }
REFLECT(DockManagerGame, DockManager)
{
	HEARS("show_game_ui_menu", OnShowMenu);
	HEARS("hide_game_ui_menu", OnHideMenu);
}
}

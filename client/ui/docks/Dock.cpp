/*
 * Places the docks, the small entries around a screen, into columns of slots. DockPlace registers
 * classes by screen, and AddDocks puts those of one screen on the manager's node. Refresh sorts
 * the visible docks into columns, and PlaceDocks shows them in the slots or, when there are too
 * many, in a drawer. Show without a parent and Hide change the visible flag and request a new
 * layout, which LayOutIfDue carries out.
 */
#include "Dock.h"

#include "DockMore.h"
#include "client/assets/Asset.h"
#include "client/core/EventCenter.h"
#include "client/player/Where.h"
#include "client/ui/widgets/Countdown.h"

using namespace std;

namespace Rivu {
namespace {
	// The classes of docks by the screens on which they stand.
	multimap<Text, const Class *> &DocksByScreen()
	{
		// Never destroyed, so that it does not matter in which order the program ends its static objects.
		static auto &docks = *new multimap<Text, const Class *>;
		return docks;
	}
}

// The map is created at its first use, so a DockPlace may be constructed at any time, even before
// main begins.
DockPlace::DockPlace(const Class &dock, initializer_list<const char *> screens)
{
	for(const char *screen : screens)
		DocksByScreen().emplace(screen, &dock);
}

vector<const Class *> DockPlace::ClassesOn(const Text &screen)
{
	vector<const Class *> docks;
	for(auto [it, end] = DocksByScreen().equal_range(screen); it != end; ++it)
		docks.push_back(it->second);
	// The order must not depend on the link order.
	ranges::sort(docks, {}, &Class::Name);
	return docks;
}

void Dock::Show(Ref<Node> parent)
{
	// The view is loaded once and then moved from slot to slot, so it keeps its state across
	// layouts.
	if(go) {
		go->SetActive(true);
		if(go->Parent() != parent)
			go->AttachTo(parent);
	}
	else
		go = Asset::LoadPrefab(parent, bundleName, templateName);
	// Runs at each layout, so the countdowns are set to the current SecondsLeft each time.
	StartCountdowns();
}

void Dock::Show()
{
	visible = true;
	DockManager::RefreshSoon();
}

void Dock::Hide()
{
	visible = false;
	// Clears `go` as well, so that the next layout with this dock loads a fresh view.
	Destroy(exchange(go, nullptr));
	DockManager::RefreshSoon();
}

void Dock::StartCountdowns()
{
	if(!go)
		return;
	for(Ref<Countdown> time : go->FindAll<Countdown>())
		time->Start(SecondsLeft(), {this, &Dock::OnTimeOver});
}

bool DockManager::LayOutIfDue()
{
	// Cleared before the work, so a request made during Refresh is kept for the next call.
	if(!exchange(refresh, false))
		return false;
	Refresh();
	return true;
}

void DockManager::Refresh()
{
	vector<Ref<Dock>> docks[COLUMNS];
	auto isBefore = [](Ref<Dock> a, Ref<Dock> b) { return a->CompareTo(*b) < 0; };
	for(Ref<Dock> dock : node->GetAll<Dock>()) {
		const int column = ColumnOf(*dock);
		// Inserted behind docks of equal rank, so those keep the order in which they stand on the
		// node.
		if(dock->visible && column >= 0 && column < COLUMNS)
			docks[column].insert(ranges::upper_bound(docks[column], dock, isBefore), dock);
	}
	// The table has one drawer: what finds no place in the right column goes there, too.
	vector<Ref<Dock>> &atRight = docks[Dock::Right];
	// With 6 docks for 4 slots, the sixth and then the fifth move to the end of the LeftNext
	// column.
	for(; Where::IsAtTable() && !leftNext.IsEmpty() && ssize(atRight) > right.Size(); atRight.pop_back())
		docks[Dock::LeftNext].push_back(atRight.back());
	// Goes through empty columns, too, so that a drawer no longer needed is removed.
	for(int column = 0; column < COLUMNS; ++column)
		PlaceDocks(docks[column], Dock::Position(column));
}

void DockManager::Init()
{
	Refresh();
	PlaceColumns();
}

void DockManager::AddDocks(const Text &screen)
{
	for(const Class *dock : DockPlace::ClassesOn(screen))
		node->Add(*dock);
}

const SharedList<Ref<Node>> &DockManager::SlotsOf(Dock::Position column) const
{
	switch(column) {
		case Dock::LeftEdge: return leftEdge;
		case Dock::Left: return left;
		case Dock::LeftNext: return leftNext;
		case Dock::RightEdge: return rightEdge;
		case Dock::Right: return right;
		case Dock::RightNext: return rightNext;
		case Dock::Top: return top;
		case Dock::Bottom: return bottom;
		case Dock::BottomBig: break;
	}
	return bottomBig;
}

int DockManager::ColumnOf(const Dock &dock) const
{
	// A screen without a second column shows those docks in the first.
	if(dock.pos == Dock::LeftNext && leftNext.IsEmpty())
		return Dock::Left;
	if(dock.pos == Dock::RightNext && rightNext.IsEmpty())
		return Dock::Right;

	if(dock.pos != Dock::Right)
		return dock.pos;

	// A visible dock further down that takes the whole side drives those with a lower order to the
	// left. It stays on the right itself, as its order is not above its own.
	for(Ref<Dock> other : node->GetAll<Dock>()) {
		const bool isBelow = other->pos == Dock::Right && other->order > dock.order;
		if(isBelow && other->visible && other->TakesWholeSide())
			return Dock::Left;
	}
	return Dock::Right;
}

void DockManager::PlaceDocks(const vector<Ref<Dock>> &docks, Dock::Position column)
{
	const SharedList<Ref<Node>> &slots = SlotsOf(column);
	Ref<DockMore> &drawer = drawers[column];
	const int dockCount = int(docks.size());
	const int slotCount = slots.Size();
	// In a column without slots nothing is shown, and the slot arithmetic below needs at least
	// one.
	if(!slotCount)
		return;
	// With 7 docks for 5 slots, docks 0 to 3 get slots, the fifth slot holds the drawer's button,
	// and docks 4 to 6 go into the drawer.
	const bool isFull = dockCount > slotCount;
	// The last slot has the drawer's button in place of a dock.
	const int firstInDrawer = isFull ? slotCount - 1 : dockCount;
	// An existing drawer is used again at later layouts.
	if(isFull && !drawer)
		drawer = Asset::LoadPrefab<DockMore>(slots.At(slotCount - 1), MoreBundle(), "dock_more");

	// A full column starts at slot 0; otherwise the start depends on how many slots stay free.
	const int first = isFull ? 0 : FirstSlotOf(column, slotCount - dockCount);
	for(int i = 0; i < dockCount; ++i)
		RunGuarded("dock", [&] { docks[i]->Show(i < firstInDrawer ? slots.At(first + i) : drawer->SlotAt(i - firstInDrawer)); });
	// The drawer goes only after the loop, when Show has moved this column's docks out of it.
	if(isFull)
		drawer->LayOut(dockCount - firstInDrawer);
	else if(drawer)
		Destroy(exchange(drawer, nullptr)->node);
}

void DockManager::PlaceColumns()
{
	constexpr float NEXT_COLUMN_DISTANCE = 120;
	// At the table the next column stands in the upper row, between a neighbour's balance and cannon.
	constexpr float UPPER_ROW_DISTANCE = 221;
	auto setX = [](const SharedList<Ref<Node>> &slots, float x) {
		for(Ref<Node> slot : slots)
			slot->localPos.x = x;
	};
	// Left columns get positive distances and right ones negative: in the slots hall 60 and -60.
	setX(leftEdge, 0);
	setX(left, ColumnDistance());
	setX(leftNext, Where::IsAtTable() ? UPPER_ROW_DISTANCE : NEXT_COLUMN_DISTANCE);
	setX(rightEdge, 0);
	setX(right, -ColumnDistance());
	setX(rightNext, -NEXT_COLUMN_DISTANCE);
}

float DockManager::ColumnDistance()
{
	if(Where::IsInSlotsHall())
		return 60;
	return Where::IsAtTable() ? 54 : 48;
}

REFLECT(Dock, Component)
{
	FIELDS(bundleName, templateName, pos, order, visible, go);
	METHODS(Hide, SetVisible);
	// Show has two overloads, so the cast picks the one without a parent.
	this->AddMethod("Show", static_cast<void (Dock::*)()>(&Dock::Show));
}

REFLECT(DockManager, Component)
{
	FIELDS(leftEdge, left, leftNext, rightEdge, right, rightNext, top, bottom, bottomBig, refresh);
	METHODS(Refresh);
	STATICS(inst);
}
}

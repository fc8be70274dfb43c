#include "DockMore.h"

#include "client/View.h"
#include "client/ui/windows/Popup.h"
#include "client/ui/windows/UI.h"

using namespace std;

namespace Rivu {
namespace {
	constexpr float MARGIN = 16;
	constexpr float ROW_HEIGHT = 112;
	// From the middle of a button up to its edge.
	constexpr float HEIGHT_OVER_MIDDLE = 41;
	// From the middle of a button down to the end of its name.
	constexpr float DEPTH_BELOW_MIDDLE = 61;
	// From the middle of the drawer's button to a drawer beside it.
	constexpr float DISTANCE_BESIDE = 44;
	// From there to a drawer above it.
	constexpr float DISTANCE_ABOVE = 39;
	// How many docks find room above a button at the side.
	constexpr int MAX_DOCKS_ABOVE = 2;
}

void DockMore::OnFrame()
{
	auto isDot = [](Ref<Node> part) { return part->name == "dot" && part->IsLive() && part->FindFirst<Image>(); };
	dot->SetActive(!isOpen && drawer->Descendants(SHOWN_ONLY).HasAny(isDot));
	// Closes the drawer when one of its buttons has opened a window.
	if(isOpen && Popup::IsAnyOpen())
		SetOpen(false);
}

Ref<Node> DockMore::SlotAt(int index)
{
	while(drawer->ChildCount() <= index)
		NewNode("place", drawer);
	return drawer->Child(index);
}

void DockMore::LayOut(int count)
{
	const Vec3 pos = node->WorldPos();
	const Vec3 corner = UI::canvas() ? UI::canvas()->ToWorld(UI::canvas()->WholeSize() * 0.5f) : Vec3{1, 1, 0};
	const bool isAtSide = abs(pos.x) / corner.x > abs(pos.y) / corner.y;
	if(!isAtSide)
		PlaceRowAcross(count, pos.y < 0 ? 1.f : -1.f);
	else if(count <= MAX_DOCKS_ABOVE)
		PlaceColumnAbove(count, pos.x < 0 ? 1.f : -1.f);
	else
		PlaceRowBeside(count, pos.x < 0 ? 1.f : -1.f);
	if(isOpen)
		HideButtonsBehind();
}

// Docks in a closed drawer stay active; their red dots show on the drawer's button.
void DockMore::SetOpen(bool on)
{
	isOpen = on;
	outside->SetActive(on);
	panel->SetActive(on);
	drawer->localScale = on ? Vec3{1, 1, 1} : Vec3{0, 0, 1};
	if(on)
		HideButtonsBehind();
	else
		ShowButtonsBehind();
}

// The open drawer covers buttons of its own column. Their dots and names would stick out beside it.
void DockMore::HideButtonsBehind()
{
	ShowButtonsBehind();
	const Ref<Node> ownSlot = node->Parent();
	const Ref<Node> column = ownSlot->Parent();
	for(Ref<Node> slot : column->Children()) {
		const Vec3 distance = node->ToLocal(slot->WorldPos()) - panel->localPos;
		if(slot == ownSlot || abs(distance.x) > panel->size.x / 2 || abs(distance.y) > panel->size.y / 2)
			continue;
		hidden.push_back(slot->GetOrAdd<CanvasGroup>());
		hidden.back()->alpha = 0;
	}
}

void DockMore::ShowButtonsBehind()
{
	for(Ref<CanvasGroup> button : exchange(hidden, {})) {
		if(button)
			button->alpha = 1;
	}
}

// A few docks lie over the buttons of their own column, and leave the scene free. Below the upper edge they hang down.
void DockMore::PlaceColumnAbove(int count, float inwards)
{
	// Keeps the drawer's frame clear of the screen's edge.
	constexpr float INSET = 9;
	// The drawer ends below the name of the button above, which can still be read.
	const float height = float(count - 1) * slotSize + HEIGHT_OVER_MIDDLE + DEPTH_BELOW_MIDDLE + MARGIN;
	const float roomAbove = UI::canvas() ? UI::canvas()->WholeSize().y * 0.5f - UI::canvas()->ToLocal(node->WorldPos()).y : height;
	const float upwards = roomAbove < height ? -1 : 1;
	const float nearEnd = upwards > 0 ? DISTANCE_ABOVE : DEPTH_BELOW_MIDDLE;
	const float firstSlot = nearEnd + MARGIN / 2 + (upwards > 0 ? DEPTH_BELOW_MIDDLE : HEIGHT_OVER_MIDDLE);
	for(int i = 0; i < count; ++i)
		SlotAt(i)->localPos = Vec2{inwards * INSET, upwards * (firstSlot + slotSize * float(i))};
	panel->size = {columnWidth, height};
	panel->localPos = Vec2{inwards * INSET, upwards * (nearEnd + height / 2)};
}

void DockMore::PlaceRowBeside(int count, float inwards)
{
	// The names below the buttons belong to the row, too.
	constexpr float PANEL_OFFSET = -8;
	for(int i = 0; i < count; ++i)
		SlotAt(i)->localPos = Vec2{inwards * (DISTANCE_BESIDE + MARGIN / 2 + slotSize * (float(i) + 0.5f)), 0};
	panel->size = {float(count) * slotSize + MARGIN, ROW_HEIGHT};
	panel->localPos = Vec2{inwards * (DISTANCE_BESIDE + panel->size.x / 2), PANEL_OFFSET};
}

void DockMore::PlaceRowAcross(int count, float inwards)
{
	constexpr float ROW_DISTANCE = 100;
	// Names stand below their buttons, in a row that hangs down, too.
	const float panelDistance = inwards > 0 ? 94 : 111;
	for(int i = 0; i < count; ++i)
		SlotAt(i)->localPos = Vec2{(float(i) - float(count - 1) / 2) * slotSize, inwards * ROW_DISTANCE};
	panel->size = {float(count) * slotSize + MARGIN, ROW_HEIGHT};
	panel->localPos = Vec2{0, inwards * panelDistance};
}

REFLECT(DockMore, Component)
{
	FIELDS(drawer, panel, outside, dot, slotSize, columnWidth);
	METHODS(OnBtn, OnBtnOutside);
}
}

#include "DockMore.h"

#include "Popup.h"
#include "UI.h"
#include "View.h"

namespace Rivu {
namespace {
	constexpr float SLOT_SIZE = 92, MARGIN = 16, ROW_HEIGHT = 112;
	// From the middle of the drawer's button to the drawer beside it, and to the drawer above it.
	constexpr float DISTANCE_BESIDE = 44, DISTANCE_ABOVE = 32;
	// So many docks find room above a button at the side.
	constexpr int MAX_ABOVE = 2;
}

Ref<Node> DockMore::SlotAt(int index)
{
	while(drawer->ChildCount() <= index)
		NewNode("place", drawer);
	return drawer->Child(index);
}

void DockMore::SetCount(int count)
{
	Vec3 pos = node->WorldPos();
	Vec3 corner = UI::canvas ? UI::canvas->ToWorld(UI::canvas->Size() * 0.5f) : Vec3{1, 1, 0};
	bool isAtSide = std::abs(pos.x) / corner.x > std::abs(pos.y) / corner.y;
	if(!isAtSide)
		PlaceRowAcross(count, pos.y < 0 ? 1.f : -1.f);
	else if(count <= MAX_ABOVE)
		PlaceColumnAbove(count);
	else
		PlaceRowBeside(count, pos.x < 0 ? 1.f : -1.f);
}

// A few docks lie over the buttons of their own column, and leave the scene free. Below the upper edge they hang down.
void DockMore::PlaceColumnAbove(int count)
{
	// Up to the name of the button above, which can still be read.
	const float height = float(count) * SLOT_SIZE + 2.25f * MARGIN;
	const float roomAbove = UI::canvas ? UI::canvas->Size().y * 0.5f - UI::canvas->ToLocal(node->WorldPos()).y : height;
	const float upwards = roomAbove < height ? -1 : 1;
	for(int i = 0; i < count; ++i)
		SlotAt(i)->localPos = Vec2{0, upwards * SLOT_SIZE * float(i + 1)};
	ground->size = {SLOT_SIZE, height};
	ground->localPos = Vec2{0, upwards * (DISTANCE_ABOVE + ground->size.y / 2)};
}

void DockMore::PlaceRowBeside(int count, float inwards)
{
	for(int i = 0; i < count; ++i)
		SlotAt(i)->localPos = Vec2{inwards * (DISTANCE_BESIDE + MARGIN / 2 + SLOT_SIZE * (float(i) + 0.5f)), 0};
	ground->size = {float(count) * SLOT_SIZE + MARGIN, ROW_HEIGHT};
	ground->localPos = Vec2{inwards * (DISTANCE_BESIDE + ground->size.x / 2), -8};
}

void DockMore::PlaceRowAcross(int count, float inwards)
{
	for(int i = 0; i < count; ++i)
		SlotAt(i)->localPos = Vec2{(float(i) - float(count - 1) / 2) * SLOT_SIZE, inwards * 100};
	ground->size = {float(count) * SLOT_SIZE + MARGIN, ROW_HEIGHT};
	ground->localPos = Vec2{0, inwards * 94};
}

// Docks in a closed drawer stay active; their red dots show on the drawer's button.
void DockMore::SetOpen(bool on)
{
	isOpen = on;
	aside->SetActive(on);
	ground->SetActive(on);
	drawer->localScale = on ? Vec3{1, 1, 1} : Vec3{0, 0, 1};
}

void DockMore::OnFrame()
{
	bool isDue = false;
	for(Ref<Node> below : drawer->Descendants(false))
		isDue |= below->name == "dot" && below->IsLive() && below->FindFirst<Image>();
	dot->SetActive(isDue && !isOpen);
	// One of its buttons has opened a window.
	if(isOpen && Popup::IsAnyOpen())
		SetOpen(false);
}

REFLECT(DockMore, Component)
{
	FIELDS(drawer, ground, aside, dot);
	METHODS(OnBtn, OnBtnAside);
}
}

#include "DockMore.h"

#include "UI.h"
#include "View.h"

namespace Rivu {
namespace {
	constexpr float SLOT_SIZE = 92, MARGIN = 16, DRAWER_DISTANCE = 44, BUTTON = 32;
	// So many docks find room above the button.
	constexpr int COLUMN = 2;
}

Ref<Node> DockMore::SlotAt(int index)
{
	while(drawer->ChildCount() <= index)
		NewNode("place", drawer);
	return drawer->Child(index);
}

void DockMore::SetCount(int count)
{
	Vec3 at = node->WorldPos(), half = UI::canvas ? UI::canvas->ToWorld(UI::canvas->Size() * 0.5f) : Vec3{1, 1, 0};
	bool isAtSide = std::abs(at.x) / half.x > std::abs(at.y) / half.y;
	Vec2 inwards{at.x < 0 ? 1.f : -1.f, at.y < 0 ? 1.f : -1.f};
	float length = float(count) * SLOT_SIZE + MARGIN;
	// A few lie over the buttons of their own column, and leave the scene free.
	if(isAtSide && count <= COLUMN) {
		for(int i = 0; i < count; ++i)
			SlotAt(i)->localPos = Vec2{0, SLOT_SIZE * (float(i) + 1)};
		// Up to the name of the button above, which can still be read.
		ground->size = {SLOT_SIZE, length + 1.25f * MARGIN};
		ground->localPos = Vec2{0, BUTTON + ground->size.y / 2};
		return;
	}
	// A row inwards from a button at the side, or a row above a button at the lower edge.
	for(int i = 0; i < count; ++i)
		SlotAt(i)->localPos = isAtSide ? Vec2{inwards.x * (DRAWER_DISTANCE + MARGIN / 2 + SLOT_SIZE * (float(i) + 0.5f)), 0}
									   : Vec2{(float(i) - float(count - 1) / 2) * SLOT_SIZE, inwards.y * 100};
	ground->size = {length, 112};
	ground->localPos = isAtSide ? Vec2{inwards.x * (DRAWER_DISTANCE + length / 2), -8} : Vec2{0, inwards.y * 94};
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
}

REFLECT(DockMore, Component)
{
	FIELDS(drawer, ground, aside, dot);
	METHODS(OnBtn, OnBtnAside);
}
}

#include "DockMore.h"

#include "UI.h"
#include "View.h"

namespace Rivu {
namespace { constexpr float STEP = 92, MARGIN = 16, AWAY = 44; }

Ref<Node> DockMore::Place(int index)
{
	while(drawer->ChildCount() <= index)
		NewNode("place", drawer);
	return drawer->Child(index);
}

void DockMore::SetCount(int count)
{
	// Towards the middle of the screen.
	Vec3 at = node->WorldPos(), half = UI::canvas ? UI::canvas->ToWorld(UI::canvas->Size() * 0.5f) : Vec3{1, 1, 0};
	bool isAtSide = std::abs(at.x) / half.x > std::abs(at.y) / half.y;
	Vec2 way = isAtSide ? Vec2{at.x < 0 ? 1.f : -1.f, 0} : Vec2{0, at.y < 0 ? 1.f : -1.f};
	float length = float(count) * STEP + MARGIN;
	// A row from the side of the screen inwards, or one over a button at its lower edge.
	for(int i = 0; i < count; ++i)
		Place(i)->localPos = way.x == 0 ? Vec2{(float(i) - float(count - 1) / 2) * STEP, way.y * 100} : Vec2{way.x * (AWAY + MARGIN / 2 + STEP * (float(i) + 0.5f)), 0};
	ground->size = {length, 112};
	ground->localPos = way.x == 0 ? Vec2{0, way.y * 94} : Vec2{way.x * (AWAY + length / 2), -8};
}

// What lies in it goes on while it is shut, and its dots are this one's.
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
		isDue |= below->name == "dot" && below->IsLive() && below->First<Image>();
	dot->SetActive(isDue && !isOpen);
}

REFLECT(DockMore, Component)
{
	FIELDS(drawer, ground, aside, dot);
	METHODS(OnBtn, OnBtnAside);
}
}

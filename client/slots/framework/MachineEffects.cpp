/*
 * Shows short effects between points in world coordinates, which are turned into the parent's
 * local space before use. Stretch alone expects coordinates local to the bar's parent, and Strike
 * converts them for it. Flying copies and bursts are destroyed by a timer, so callers have nothing
 * to remove.
 */
#include "MachineEffects.h"

#include "client/assets/Asset.h"
#include "client/slots/messages/Slots.h"
#include "engine/anim/Tween.h"
#include "engine/scene/Template.h"

using namespace std;

namespace NS_SLOTS {
void MachineEffects::Fly(Ref<Node> original, Ref<Node> parent, Vec3 from, Vec3 to, float seconds)
{
	constexpr float FADE_SECONDS = 0.6f;
	Ref<Node> flying = Instantiate(original, parent);
	flying->localPos = parent->ToLocal(from);
	flying->SetActive(true);
	Tween::Move(flying, parent->ToLocal(to), seconds)->Ease(EaseType::QuadIn);
	// The copy stays 0.6 seconds after its arrival, so that it can fade out.
	Destroy(flying, seconds + FADE_SECONDS);
}

void MachineEffects::FlyInArc(Ref<Node> original, Ref<Node> parent, Vec3 from, Vec3 to, float seconds)
{
	Ref<Node> flying = Instantiate(original, parent);
	Vec3 end = parent->ToLocal(to);
	flying->localPos = parent->ToLocal(from);
	flying->SetActive(true);
	// The different easings bend the path: at half time x has covered about 29% of its way, y
	// about 71%.
	Tween::MoveX(flying, end.x, seconds)->Ease(EaseType::SineIn);
	Tween::MoveY(flying, end.y, seconds)->Ease(EaseType::SineOut);
	Destroy(flying, seconds);
}

Vec3 MachineEffects::PositionBelow(Ref<Node> sum)
{
	constexpr float OFFSET_IN_HEIGHTS = 0.75f;
	return sum->ToWorld(Vec2{0, -sum->WholeSize().y * OFFSET_IN_HEIGHTS});
}

void MachineEffects::Stretch(Ref<Node> bar, Vec3 from, Vec3 to)
{
	const Vec2 distance{to.x - from.x, to.y - from.y};
	// From (0, 0) to (30, 40) the bar is centred on (15, 20), 50 long and turned by about 53
	// degrees.
	bar->localPos = (from + to) * 0.5f;
	bar->size.x = distance.Length();
	bar->localEuler.z = atan2(distance.y, distance.x) * 180 / numbers::pi_v<float>;
}

void MachineEffects::Burst(const Text &name, Ref<Node> parent, Vec3 point)
{
	constexpr float BURST_SECONDS = 1;
	Ref<Node> shown = Rivu::Asset::LoadPrefab(parent, Slots::Bundle("effect"), name);
	if(!shown)
		return;
	shown->localPos = parent->ToLocal(point);
	Destroy(shown, BURST_SECONDS);
}

void LightningEffect::Strike(Vec3 from, Vec3 to)
{
	MachineEffects::Stretch(node, node->Parent()->ToLocal(from), node->Parent()->ToLocal(to));
	Restart(node);
}

REFLECT(LightningEffect, Component) {}
}

/*
 * Keeps one mark node for each Mark and holds them upright in front of the fish. Set fills an
 * empty slot and Clear empties it; repeating either changes nothing. ShowMark places only the
 * slots that are filled, and has to be called again whenever the fish moves or turns.
 */
#include "FishAnchor.h"

#include "client/assets/Asset.h"
#include "client/fish/table/Position.h"
#include "engine/anim/Tween.h"

using namespace std;

namespace Rivu {
namespace {
	const char *TemplateOf(FishAnchor::Mark mark)
	{
		switch(mark) {
			case FishAnchor::LOCK: return "lock_mark";
			case FishAnchor::MATCH: return "match_mark";
			case FishAnchor::TARGET: return "target_mark";
			default: return "";
		}
	}
}

void FishAnchor::Set(Mark mark, bool isAnimated)
{
	if(marks[mark])
		return;
	marks[mark] = Asset::LoadPrefab(node, "effect", TemplateOf(mark));
	// A failed load leaves the slot empty, so the next Set tries again.
	if(!marks[mark])
		return;
	if(mark == TARGET)
		marks[mark]->localScale = Vec3{1, 1, 1} * size;
	else
		BeginRing(marks[mark], isAnimated);
}

void FishAnchor::Clear(Mark mark)
{
	if(marks[mark])
		Destroy(exchange(marks[mark], nullptr));
}

void FishAnchor::ShowMark(bool isShown, Vec2 at)
{
	// The column of buttons at each side, and half the arrow.
	constexpr float BUTTONS_WIDTH = 1.04f;
	constexpr float ARROW_HEIGHT = 0.5f;
	// In a view 12 units wide, the arrow is left out beyond 6 - 1.04 = 4.96 to either side.
	const bool isBelowButtons = abs(at.x) > Position::SizeView().x * 0.5f - BUTTONS_WIDTH;
	Place(LOCK, isShown, 0);
	Place(MATCH, isShown, 0);
	Place(TARGET, isShown && !isBelowButtons, ARROW_HEIGHT);
}

void FishAnchor::BeginRing(Ref<Node> mark, bool isAnimated) const
{
	constexpr float TURN_SECONDS = 6, SHRINK_SECONDS = 0.3f, FIRST_SCALE = 1.6f;
	// Round the whole of a small fish. One round all of a whale would cross its neighbours.
	constexpr float RING_SIZE = 1.5f, LARGEST_RING = 0.9f;
	// Size 0.4 gives a ring of 0.6; from size 0.6 on it stays at 0.9.
	mark->localScale = Vec3{1, 1, 1} * min(size * RING_SIZE, LARGEST_RING);

	// Only the child turns and shrinks: Place resets the rotation of the mark itself.
	Ref<Node> ring = mark->Child(0);
	// Another fish may get the mark within the same frame.
	Tween::RotateBy(ring, {0, 0, 360}, TURN_SECONDS)->Loops();
	if(isAnimated) {
		ring->localScale = {FIRST_SCALE, FIRST_SCALE, 1};
		Tween::Scale(ring, {1, 1, 1}, SHRINK_SECONDS)->Ease(EaseType::CubicOut);
	}
}

void FishAnchor::Place(Mark mark, bool isShown, float height)
{
	Ref<Node> placed = marks[mark];
	if(!placed)
		return;
	placed->SetActive(isShown);
	// The height is added in world space, so it points up the screen even when the fish is turned.
	placed->SetWorldPos(node->ToWorld(middle) + Vec3{0, height, -zDepth});
	placed->SetWorldEuler({});
}

REFLECT(FishAnchor, Component) { FIELDS(zDepth, size); }
}

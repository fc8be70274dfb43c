/*
 * Tests whether a thick line touches a fish. Each collider supplies only the distance from a point
 * to its area, and Meets walks along the line by that distance. A distance function that
 * overstates the gap could let the walk step over the fish.
 */
#include "FishCollider.h"

#include "FishView.h"
#include "Silhouette.h"

using namespace std;

namespace Rivu {
namespace {
	// Advances by the free distance at each point, until it hits something or reaches the end.
	template <class F> bool Meets(Vec2 from, Vec2 to, float reach, F distance)
	{
		constexpr float MIN_STEP = 0.01f;
		Vec2 offset = to - from;
		float length = offset.Length();
		for(float gone = 0;;) {
			// A line without length is tested at its single point, without dividing by zero.
			float freeDistance = distance(length ? from + offset * (gone / length) : from) - reach;
			if(freeDistance <= 0)
				return true;
			if(gone >= length)
				return false;
			// Without the least step, a line that grazes the area would creep on ever more slowly.
			// Stopping at `length` gets the end point tested, too.
			gone = min(gone + max(freeDistance, MIN_STEP), length);
		}
	}
}

bool FishColliderBox::CheckCollision(Vec2 from, Vec2 to, float reach) const
{
	return Meets(from, to, reach, [this](Vec2 point) {
		// Turns the point into the box's own axes. For a box of 2 by 1, an offset of (1.3, 0.9)
		// leaves hypot(0.3, 0.4) = 0.5; inside, both parts are 0.
		Vec2 offset = (point - node->localPos.Flat()).Rotated(-node->localEuler.z);
		return hypot(max(abs(offset.x) - size.x / 2, 0.f), max(abs(offset.y) - size.y / 2, 0.f));
	});
}

float FishColliderBox::Radius() const { return node->localPos.Flat().Length() + size.Length() / 2; }

bool FishColliderCircle::CheckCollision(Vec2 from, Vec2 to, float reach) const
{
	return Meets(from, to, reach, [this](Vec2 point) { return (point - node->localPos.Flat()).Length() - radius; });
}

float FishColliderCircle::Radius() const { return node->localPos.Flat().Length() + radius; }

bool FishColliderPicture::CheckCollision(Vec2 from, Vec2 to, float reach) const
{
	// The middle of a fish can always be hit: players aim there, even at fish that curl around it.
	constexpr float CORE_RADIUS = 0.15f;
	// The core grows with the fish: at size 2 it reaches 0.3.
	return Meets(from, to, reach,
		[this](Vec2 point) { return min(view->DistanceTo(point), (point - view->Middle()).Length() - CORE_RADIUS * view->size); });
}

float FishColliderPicture::Radius() const { return Silhouette::ForSprite(view->sprite).Radius() * view->size + abs(view->lift); }

REFLECT(FishCollider, Component) {}
REFLECT(FishColliderBox, FishCollider) { FIELDS(size); }
REFLECT(FishColliderCircle, FishCollider) { FIELDS(radius); }
REFLECT(FishColliderPicture, FishCollider) { FIELDS(view); }
}

#pragma once

#include "engine/scene/Component.h"

namespace Rivu {
class FishView;

// The area where a fish can be hit. Points are relative to the middle of the fish, with its head to the left.
class FishCollider : public Component {
public:
	// Whether the line from `from` to `to` comes closer than `reach`, half the width of a bullet or a beam.
	virtual bool CheckCollision(Vec2 from, Vec2 to, float reach) const = 0;
	// The largest distance of the area from the middle of the fish.
	virtual float Radius() const = 0;
};

// A box, rotated if needed.
class FishColliderBox : public FishCollider {
public:
	bool CheckCollision(Vec2 from, Vec2 to, float reach) const override;
	float Radius() const override;

	Vec2 size;
};

// A circle around the collider's node.
class FishColliderCircle : public FishCollider {
public:
	bool CheckCollision(Vec2 from, Vec2 to, float reach) const override;
	float Radius() const override;

	float radius = 0;
};

// The visible shape of the fish, as it is bent in this frame. The default collider.
class FishColliderPicture : public FishCollider {
public:
	bool CheckCollision(Vec2 from, Vec2 to, float reach) const override;
	float Radius() const override;

	Ref<FishView> view;
};
}

// Where a fish can be hit. Points count from the middle of the fish, as it lies with its head to the left.
#pragma once

#include "Component.h"

namespace Rivu {
class FishCollider : public Component {
public:
	// Whether it is there, or no further away than that.
	virtual bool CheckCollision(Vec2 pt, float width) const = 0;
	// How far from the middle of the fish it reaches.
	virtual float Reach() const = 0;
};

// It may lie askew.
class FishColliderBox : public FishCollider {
public:
	bool CheckCollision(Vec2 pt, float width) const override;
	float Reach() const override;

	Vec2 size;
};

class FishColliderCircle : public FishCollider {
public:
	bool CheckCollision(Vec2 pt, float width) const override;
	float Reach() const override;

	float radius = 0;
};
}

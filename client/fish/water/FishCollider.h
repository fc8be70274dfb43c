// Where a fish can be hit. Points count from the middle of the fish, as it lies with its head to the left.
#pragma once

#include "Component.h"

namespace Rivu {
class FishView;

class FishCollider : public Component {
public:
	// Whether a line comes that near, on its whole way from one point to the other.
	virtual bool CheckCollision(Vec2 ptA, Vec2 ptB, float width) const = 0;
	// How far from the middle of the fish it reaches.
	virtual float Reach() const = 0;
};

// It may lie askew.
class FishColliderBox : public FishCollider {
public:
	bool CheckCollision(Vec2 ptA, Vec2 ptB, float width) const override;
	float Reach() const override;

	Vec2 size;
};

class FishColliderCircle : public FishCollider {
public:
	bool CheckCollision(Vec2 ptA, Vec2 ptB, float width) const override;
	float Reach() const override;

	float radius = 0;
};

// Wherever the fish is to be seen, as it bends by now. What has no other shape has this one.
class FishColliderPicture : public FishCollider {
public:
	bool CheckCollision(Vec2 ptA, Vec2 ptB, float width) const override;
	float Reach() const override;

	Ref<FishView> view;
};
}

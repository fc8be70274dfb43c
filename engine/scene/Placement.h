#pragma once

#include "engine/core/Transform.h"

namespace Engine {
// Where a node stands in its parent's rectangle, how it is turned and scaled, and how large it is.
struct Placement {
	Vec3 localPos;
	Vec3 localEuler;
	Vec3 localScale{1, 1, 1};

	// The rectangle is anchored to two points of the parent's, from (0, 0) lower left to (1, 1) upper right.
	// `size` is added to the distance between them; `localPos` leads from the anchors to the pivot.
	Vec2 size;
	Vec2 anchorMin{0.5f, 0.5f};
	Vec2 anchorMax{0.5f, 0.5f};
	Vec2 pivot{0.5f, 0.5f};
	// The node shows the scene on the screen, where the camera notch covers its sides.
	bool isScreen = false;

	// The lower left and the upper right corner, each from its own anchor.
	Vec2 OffsetMin() const { return {localPos.x - pivot.x * size.x, localPos.y - pivot.y * size.y}; }
	Vec2 OffsetMax() const { return {localPos.x + (1 - pivot.x) * size.x, localPos.y + (1 - pivot.y) * size.y}; }
	void SetOffsets(Vec2 min, Vec2 max);

	// Functions that end with In need the parent's rectangle, `outer`. The whole size includes the distance between the anchors.
	Vec2 WholeSizeIn(const LayoutRect &outer) const;
	// Leads from the parent's pivot to the place between the anchors from which `localPos` counts.
	Vec3 AnchorIn(const LayoutRect &outer) const;
	Sides MarginsIn(const Sides &outer) const;
	LayoutRect LayoutRectIn(const LayoutRect &outer) const { return {WholeSizeIn(outer), pivot, MarginsIn(outer.margins)}; }
	Transform PlaceIn(const LayoutRect &outer) const { return Transform::Of(localPos + AnchorIn(outer), localEuler, localScale); }

private:
	// How far the camera notch moves the anchors.
	Sides NotchShift(const Sides &margins) const;
};
}

/*
 * Turns anchors, offsets and pivot into a size and a position within the parent's rectangle.
 * NotchShift is the shared step: it decides which sides the camera notch pushes inwards. The size
 * and the anchor include that shift, while MarginsIn hands on what still covers the sides that
 * were not shifted.
 */
#include "Placement.h"

#include "engine/system/Screen.h"

using namespace std;

namespace Engine {
void Placement::SetOffsets(Vec2 min, Vec2 max)
{
	// The size is set first, as the position uses it: corners (10, 0) and (110, 50) with a centred
	// pivot give size (100, 50) and position (60, 25).
	size = {max.x - min.x, max.y - min.y};
	localPos = {min.x + pivot.x * size.x, min.y + pivot.y * size.y, localPos.z};
}

Vec2 Placement::WholeSizeIn(const LayoutRect &outer) const
{
	Sides shift = NotchShift(outer.margins);
	return {size.x + (anchorMax.x - anchorMin.x) * outer.size.x + shift.right - shift.left,
		size.y + (anchorMax.y - anchorMin.y) * outer.size.y};
}

Vec3 Placement::AnchorIn(const LayoutRect &outer) const
{
	const Sides shift = NotchShift(outer.margins);
	const Vec2 anchor = anchorMin + (anchorMax - anchorMin) * pivot;
	const Vec2 fromPivot = (anchor - outer.pivot) * outer.size;
	return {fromPivot.x + shift.left + (shift.right - shift.left) * pivot.x, fromPivot.y, 0};
}

Sides Placement::MarginsIn(const Sides &outer) const
{
	if(isScreen)
		return Screen::Margins();
	if(anchorMin.x != 0 || anchorMax.x != 1 || (outer.left == 0 && outer.right == 0))
		return {};

	const Sides shift = NotchShift(outer);
	Sides margins;
	// With a margin of 40 and a side 10 inside the edge, 30 remain covered.
	if(shift.left == 0)
		margins.left = max(0.f, outer.left - OffsetMin().x);
	if(shift.right == 0)
		margins.right = max(0.f, outer.right + OffsetMax().x);
	return margins;
}

Sides Placement::NotchShift(const Sides &margins) const
{
	auto shiftOf = [&](float anchor) {
		if(anchor == 0)
			return margins.left;
		return anchor == 1 ? -margins.right : 0;
	};
	Sides shift{shiftOf(anchorMin.x), shiftOf(anchorMax.x)};
	// Equal anchors shift both sides alike, so the node moves without changing its width.
	if(anchorMin.x == anchorMax.x)
		return shift;

	// A side that lies at the parent's edge reaches under the notch.
	if(size.x >= 0 || OffsetMin().x <= 0)
		shift.left = 0;
	if(size.x >= 0 || OffsetMax().x >= 0)
		shift.right = 0;
	return shift;
}
}

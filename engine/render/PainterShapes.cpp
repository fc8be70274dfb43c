// What components call while they are drawn. How frames, cameras and nodes are drawn stands in Painter.cpp.
#include "Painter.h"

#include "Material.h"
#include "Sprites.h"
#include "engine/core/RunGuarded.h"
#include "engine/core/ThreadPool.h"
#include "engine/scene/Component.h"

using namespace std;

namespace Engine {
Rect Painter::Bounds() const { return Rect::AroundPivot(state.size, state.pivot); }

bool Painter::Reshape(vector<Corner> &corners) const
{
	if(!state.decorated)
		return false;
	vector<Corner> before = corners;
	for(Component *c : state.decorated->components) {
		if(c->IsActive() && c->drawingRole == Component::DrawingRole::DECORATES)
			RunGuarded("OnMesh", [&] { c->OnMesh(corners); });
	}
	return corners.size() >= before.size() && corners != before;
}

float Painter::Scale() const { return sqrt(state.place.x.x * state.place.x.x + state.place.x.y * state.place.x.y); }

void Painter::Align(float x, float y)
{
	if(!state.place.IsUpright())
		return;
	const Vec3 point = state.place * Vec3{x, y, 0};
	state.place.at = state.place.at + Vec3{round(point.x) - point.x, round(point.y) - point.y, 0};
}

void Painter::DrawRegion(const Region &region, const Rect &place, const Color &color, const Rect &picturePart)
{
	Rect to = place, part = picturePart;

	// Transparent edges cost as much as the rest, so they are left out.
	const Rect &visiblePart = region.visiblePart;
	const bool isWider = part.left < visiblePart.left || part.right > visiblePart.right;
	const bool isHigher = part.bottom < visiblePart.bottom || part.top > visiblePart.top;
	if(!state.bent && !state.material && (isWider || isHigher)) {
		part = part.Intersection(visiblePart);
		if(part.left >= part.right || part.bottom >= part.top)
			return;

		const float xScale = place.Width() / picturePart.Width();
		const float yScale = place.Height() / picturePart.Height();
		to.left += (part.left - picturePart.left) * xScale;
		to.bottom += (picturePart.top - part.top) * yScale;
		to.right -= (picturePart.right - part.right) * xScale;
		to.top -= (part.bottom - picturePart.bottom) * yScale;
	}

	if(region.parts && !state.bent && !state.material && DrawRegionParts(region, to, color, part))
		return;

	Corner corners[] = {
		{to.left, to.bottom, part.left, part.top, color},
		{to.left, to.top, part.left, part.bottom, color},
		{to.right, to.top, part.right, part.bottom, color},
		{to.right, to.bottom, part.right, part.top, color},
	};
	if(state.bent)
		Bend(corners, 4);
	DrawShape(region, corners, 4);
}

void Painter::DrawStrip(const Region &region, vector<Corner> edges, const Color &tint)
{
	for(Corner &corner : edges)
		corner.color = corner.color * tint;
	AddStrip(region, state, state.place, edges);
}

void Painter::DrawSprite(const Sprite &sprite, Rect to, const Color &color)
{
	if(state.motionBlur > 0 && Scale() > 0) {
		const SavedState saved(*this);
		const float enlargement = sprite.size.y > 0 && to.Height() > 0 ? to.Height() / sprite.size.y : 1;
		const Sprite &blurred = sprite.MotionBlurred(exchange(state.motionBlur, 0.f) / (enlargement * Scale()));
		// Until it is made, the sharp one stands in.
		return DrawSprite(blurred.RegionFor(to.Width() * Scale()).isFilled ? blurred : sprite, to, color);
	}

	// Shadow and rim scale with the box; a sprite of size 0 is drawn around its point.
	const Edges &overhang = sprite.overhang;
	const bool isSliced = sprite.IsSliced();
	const float xScale = isSliced || sprite.size.x <= 0 ? 1 : to.Width() / sprite.size.x;
	const float yScale = isSliced || sprite.size.y <= 0 ? 1 : to.Height() / sprite.size.y;
	to = {to.left - overhang.left * xScale, to.bottom - overhang.bottom * yScale, to.right + overhang.right * xScale,
		to.top + overhang.top * yScale};
	// A target that is not visible yet is rendered when no other work waits, or when it becomes visible.
	if(!Shows(to) && (ThreadPool::IsFrameWaiting() || !ThreadPool::IsIdle()))
		return;
	const Region &region = sprite.RegionFor(to.Width() * Scale());
	if(isSliced)
		DrawSliced(sprite, region, to, color);
	else
		DrawRegion(region, to, color);
}

void Painter::DrawSliced(const Sprite &sprite, const Region &region, const Rect &to, const Color &color)
{
	// The edges keep their width, unless the box is too small for both.
	const Edges &slice = sprite.slice, &overhang = sprite.overhang;
	const float width = sprite.size.x + overhang.left + overhang.right;
	const float height = sprite.size.y + overhang.top + overhang.bottom;
	float sideScale = min(1.f, to.Width() / max(slice.left + slice.right, 1.f));
	if(slice.top + slice.bottom == 0)
		sideScale = min(sideScale, to.Height() / height);
	const float endScale = min(1.f, to.Height() / max(slice.top + slice.bottom, 1.f));

	const float x[] = {to.left, to.left + slice.left * sideScale, to.right - slice.right * sideScale, to.right};
	const float y[] = {to.top, to.top - slice.top * endScale, to.bottom + slice.bottom * endScale, to.bottom};
	const float u[] = {0, slice.left / width, 1 - slice.right / width, 1};
	const float v[] = {0, slice.top / height, 1 - slice.bottom / height, 1};

	for(int row = 0; row < 3; ++row) {
		for(int column = 0; column < 3; ++column) {
			if(x[column + 1] > x[column] && y[row] > y[row + 1])
				DrawRegion(region, {x[column], y[row + 1], x[column + 1], y[row]}, color, {u[column], v[row], u[column + 1], v[row + 1]});
		}
	}
}

void Painter::DrawMotionBlurred(const function<void()> &draw)
{
	if(state.motionBlur <= 0)
		return draw();
	constexpr int COPIES = 7;
	// Thin shapes would melt away.
	constexpr float PART = 0.5f;
	// From the middle outwards, so that all weigh the same and both ends fade.
	for(int i = 0; i < COPIES; ++i) {
		const SavedState saved(*this);
		const float way = float((i + 1) / 2) / float(COPIES - 1) * (i % 2 ? -1.f : 1.f);
		state.place.at.y += exchange(state.motionBlur, 0.f) * PART * way;
		state.alpha /= float(i + 1);
		draw();
	}
}

void Painter::ClipTo(const Rect &box)
{
	const Vec3 a = state.place * Vec3{box.left, box.bottom, 0};
	const Vec3 b = state.place * Vec3{box.right, box.top, 0};
	state.mask = state.mask.Intersection(Rect::Between({a.x, a.y}, {b.x, b.y}));
}

void Painter::FadeAsOne()
{
	// The group needs a render target of its own, which is too slow for weak phones.
	if(!state.isHidden && ShaderGlobals::areCostlyLooksOn)
		BeginGroup(state.alpha);
}

bool Painter::Shows(const Rect &box) const
{
	const Rect part = state.place.BoundsOf(box).Intersection(state.mask);
	return part.left <= part.right && part.bottom <= part.top;
}

// Each point is interpolated between the four moved corners of the node.
void Painter::Bend(Corner *corners, int count) const
{
	const Rect box = Bounds();
	const Corner *bent = state.bent;
	for(Corner &c : span(corners, size_t(count))) {
		const float x = (c.x - box.left) / max(box.Width(), 1e-6f);
		const float y = (c.y - box.bottom) / max(box.Height(), 1e-6f);
		auto mix = [&](float Corner::*part) {
			const float left = bent[0].*part * (1 - y) + bent[1].*part * y;
			const float right = bent[3].*part * (1 - y) + bent[2].*part * y;
			return left * (1 - x) + right * x;
		};

		const Color left = Color::Mix(bent[0].color, bent[1].color, y);
		const Color right = Color::Mix(bent[3].color, bent[2].color, y);
		c.x = mix(&Corner::x);
		c.y = mix(&Corner::y);
		c.color = Color::Mix(left, right, x);
	}
}

// Draws only the visible parts of a picture, and equal rows of them together. False when it is too small for that to pay.
bool Painter::DrawRegionParts(const Region &region, const Rect &to, const Color &color, const Rect &part)
{
	constexpr float MIN_PIXELS = 250 * 250;
	constexpr int PARTS_PER_SIDE = Region::PARTS_PER_SIDE;
	if(to.Width() * to.Height() * Scale() * Scale() < MIN_PIXELS)
		return false;

	const Region::Parts &parts = *region.parts;
	const float xScale = to.Width() / part.Width();
	const float yScale = to.Height() / part.Height();
	for(int row = 0, next; row < PARTS_PER_SIDE; row = next) {
		for(next = row + 1; next < PARTS_PER_SIDE && parts[next] == parts[row]; ++next) {}
		const float upper = max(part.bottom, float(row) / PARTS_PER_SIDE);
		const float lower = min(part.top, float(next) / PARTS_PER_SIDE);
		for(int first = 0, last; upper < lower && first < PARTS_PER_SIDE; first = last + 1) {
			for(last = first; last < PARTS_PER_SIDE && parts[row] >> last & 1; ++last) {}
			const float left = max(part.left, float(first) / PARTS_PER_SIDE);
			const float right = min(part.right, float(last) / PARTS_PER_SIDE);
			if(left >= right)
				continue;

			const float y0 = to.bottom + (part.top - lower) * yScale;
			const float y1 = to.bottom + (part.top - upper) * yScale;
			vector<Corner> corners;
			auto addEdge = [&](float u) {
				const float x = to.left + (u - part.left) * xScale;
				corners.push_back({x, y0, u, lower, color});
				corners.push_back({x, y1, u, upper, color});
			};
			addEdge(left);
			// Parts of a turned picture meet only in common corners: elsewhere single pixels would stay open between them.
			for(int column = first + 1; column < last && !state.place.IsUpright(); ++column) {
				if(const float u = float(column) / PARTS_PER_SIDE; u > left && u < right)
					addEdge(u);
			}
			addEdge(right);
			AddStrip(region, state, state.place, corners);
		}
	}
	return true;
}
}

#include "DirtyTiles.h"

#include "ShapeSums.h"
#include "Texture.h"

using namespace std;

namespace Engine {
namespace {
	constexpr int TILE_PIXELS = 64;
	// When more of the screen than this changes in several frames on end, the next ones are painted as a whole, without a comparison.
	constexpr float MAX_DIRTY_SHARE = 0.5f;
	constexpr int PATIENCE = 3, SKIPPED_FRAMES = 15;
	// Each part goes through the whole list of shapes.
	constexpr size_t MAX_PARTS = 24;
}

// A hash for each tile, of all shapes that touch it, in drawing order.
vector<uint64_t> DirtyTiles::Sums(const DrawList &list) const
{
	vector<uint64_t> corners, sums(size_t(columns * rows), 1);
	corners.reserve(list.Vertices().size());
	for(const Vertex &v : list.Vertices())
		corners.push_back(SumOf(v));
	auto tile = [](float pixel, int count) { return int(fmin(fmax(pixel / TILE_PIXELS, 0.f), float(count - 1))); };
	const DrawStep &last = list.Steps().back();
	uint32_t from = last.firstCall;
	for(const DrawStep &step : list.Steps())
		if(step.isGroup)
			from = min(from, step.firstCall);
	for(const DrawCall &call : span(list.Calls()).subspan(from, last.firstCall + last.calls - from)) {
		// Materials may be animated, so their shapes count as changed. Targets change only in frames that are painted as a whole.
		uint64_t look = call.material ? pictures : uint64_t(call.texture) << 32;
		for(uint32_t i = call.first; i < call.first + call.count; i += 3) {
			const uint32_t *at = &list.Indices()[i];
			const Vertex &a = list.Vertices()[at[0]], &b = list.Vertices()[at[1]], &c = list.Vertices()[at[2]];
			auto [left, right] = minmax({a.x, b.x, c.x});
			auto [bottom, top] = minmax({a.y, b.y, c.y});
			if(right < 0 || top < 0 || left > float(width) || bottom > float(height))
				continue;
			uint64_t shape = Mixed(Mixed(Mixed(corners[at[0]], corners[at[1]]), corners[at[2]]), look);
			for(int y = tile(bottom, rows); y <= tile(top, rows); ++y)
				for(int x = tile(left, columns); x <= tile(right, columns); ++x) {
					uint64_t &sum = sums[size_t(y * columns + x)];
					sum = Mixed(sum, shape);
				}
		}
	}
	return sums;
}

optional<vector<Rect>> DirtyTiles::FindChanged(const DrawList &list, int w, int h)
{
	++pictures;
	// Only frames with a plain background can be compared: a cleared one, or a copied picture that changes only when something
	// is drawn into a target. Effects on the whole frame are painted each time.
	const vector<DrawStep> &steps = list.Steps();
	auto ground = ranges::find_if(steps, [](const DrawStep &step) { return !step.target; });
	// The shapes of fading groups are compared, too.
	const bool isStill = all_of(steps.begin(), ground, [](const DrawStep &step) { return step.isGroup; });
	bool isPlain = ground != steps.end() &&
		(ground->copied ? !ground->material && steps.end() - ground <= 2 : ground->clears && isStill && steps.end() - ground == 1) &&
		all_of(ground, steps.end(), [&](const DrawStep &step) { return !step.target && (!step.copied || &step == &*ground); });
	if(busy > 0 || !isPlain) {
		busy = max(busy - 1, 0);
		Forget();
		return nullopt;
	}
	if(tie(width, height) != tie(w, h)) {
		tie(width, height, columns, rows) = tuple(w, h, (w + TILE_PIXELS - 1) / TILE_PIXELS, (h + TILE_PIXELS - 1) / TILE_PIXELS);
		Forget();
	}
	vector<uint64_t> before = exchange(tiles, Sums(list));
	uint32_t groundBefore = exchange(shown, ground->copied ? ground->copied->GetRegion().texture : 0);
	const vector<Rect> whole{{0, 0, float(w), float(h)}};
	const bool isMoving = changed >= PATIENCE;
	if(before.empty() && isMoving) {
		isKept = false;
		return nullopt;
	}
	if(before.empty() || !isStill || shown != groundBefore) {
		isKept = true;
		return whole;
	}

	// Joins neighbouring tiles in a row, and rows below each other with the same ends.
	vector<Rect> parts;
	for(int y = 0; y < rows; ++y)
		for(int x = 0; x < columns; ++x) {
			auto isNew = [&](int column) {
				return column < columns && tiles[size_t(y * columns + column)] != before[size_t(y * columns + column)];
			};
			if(!isNew(x))
				continue;
			int first = x;
			while(isNew(x + 1))
				++x;
			Rect run{float(first * TILE_PIXELS), float(y * TILE_PIXELS), float((x + 1) * TILE_PIXELS), float((y + 1) * TILE_PIXELS)};
			auto below = ranges::find_if(parts,
				[&](const Rect &part) { return part.top == run.bottom && part.left == run.left && part.right == run.right; });
			below == parts.end() ? parts.push_back(run) : void(below->top = run.top);
		}
	float area = 0;
	for(const Rect &part : parts)
		area += part.Width() * part.Height();
	const bool isFew = parts.size() <= MAX_PARTS;
	changed = area < float(w) * float(h) * MAX_DIRTY_SHARE && isFew ? 0 : changed + 1;
	if(changed < PATIENCE)
		return exchange(isKept, true) && isFew ? parts : whole;
	busy = SKIPPED_FRAMES;
	Forget();
	return nullopt;
}
}

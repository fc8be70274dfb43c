#include "DirtyTiles.h"

#include "Texture.h"
#include "VertexHash.h"

using namespace std;

namespace Engine {
namespace {
	constexpr int TILE_PIXELS = 64;
	// When more of the screen than this changes in several frames on end, the next ones are painted as a whole, without a comparison.
	constexpr float MAX_DIRTY_SHARE = 0.5f;
	constexpr int MAX_LARGE_CHANGES = 3, SKIPPED_FRAMES = 15;
	// The most parts that are painted one by one, since each of them goes through the whole list of shapes.
	constexpr size_t MAX_PARTS = 24;

	// How many tiles cover so many pixels.
	int CountTiles(int pixels) { return (pixels + TILE_PIXELS - 1) / TILE_PIXELS; }

	using Steps = vector<DrawStep>;

	// Only frames with a plain background can be compared: a cleared one, or a copied picture that changes only when something
	// is drawn into a target. Effects on the whole frame are painted each time.
	bool HasPlainBackground(const Steps &steps, Steps::const_iterator background, bool isStill)
	{
		if(background == steps.end())
			return false;
		const auto count = steps.end() - background;
		const bool isCopied = background->copy && !background->copy->material && count <= 2;
		const bool isCleared = !background->copy && background->clearColor && isStill && count == 1;
		return (isCopied || isCleared) &&
			all_of(background, steps.end(), [&](const DrawStep &step) { return !step.target && (!step.copy || &step == &*background); });
	}
}

optional<vector<Rect>> DirtyTiles::NextFrame(const DrawList &list, int width, int height)
{
	++frameNumber;
	const Steps &steps = list.Steps();
	auto background = ranges::find_if(steps, [](const DrawStep &step) { return !step.target; });
	// The shapes of fading groups are compared, too.
	const bool isStill = all_of(steps.begin(), background, [](const DrawStep &step) { return step.isGroup; });
	if(skippedFrames > 0 || !HasPlainBackground(steps, background, isStill)) {
		skippedFrames = max(skippedFrames - 1, 0);
		Forget();
		return nullopt;
	}

	const optional<Frame> before = exchange(last,
		Frame{
			.width = width,
			.height = height,
			.tiles = HashTiles(list, width, height),
			.backgroundTexture = background->copy ? background->copy->source->GetRegion().texture : 0,
		});
	const vector<Rect> whole{{0, 0, float(width), float(height)}};
	const bool isComparable = before && before->width == width && before->height == height;
	if(!isComparable && IsMostlyChanging()) {
		last->isPictureKept = false;
		return nullopt;
	}
	if(!isComparable || !isStill || before->backgroundTexture != last->backgroundTexture)
		return whole;

	const vector<Rect> parts = JoinChanged(*before, *last);
	CountLargeChange(parts);
	if(IsMostlyChanging()) {
		skippedFrames = SKIPPED_FRAMES;
		Forget();
		return nullopt;
	}
	return before->isPictureKept && parts.size() <= MAX_PARTS ? parts : whole;
}

// Each tile's hash is of all shapes that touch it, in drawing order.
vector<uint64_t> DirtyTiles::HashTiles(const DrawList &list, int width, int height) const
{
	const int columns = CountTiles(width), rows = CountTiles(height);
	vector<uint64_t> corners, hashes(size_t(columns * rows), 1);
	corners.reserve(list.Vertices().size());
	for(const Vertex &v : list.Vertices())
		corners.push_back(HashOf(v));
	auto tile = [](float pixel, int count) { return int(fmin(fmax(pixel / TILE_PIXELS, 0.f), float(count - 1))); };

	const DrawStep &screenStep = list.Steps().back();
	uint32_t from = screenStep.firstCall;
	for(const DrawStep &step : list.Steps()) {
		if(step.isGroup)
			from = min(from, step.firstCall);
	}

	for(const DrawCall &call : span(list.Calls()).subspan(from, screenStep.firstCall + screenStep.callCount - from)) {
		// Materials may be animated, so their shapes count as changed. Targets change only in frames that are painted as a whole.
		const uint64_t look = call.material ? frameNumber : uint64_t(call.texture) << 32;
		for(uint32_t i = call.first; i < call.first + call.count; i += 3) {
			const uint32_t *at = &list.Indices()[i];
			const Vertex &a = list.Vertices()[at[0]], &b = list.Vertices()[at[1]], &c = list.Vertices()[at[2]];
			auto [left, right] = minmax({a.x, b.x, c.x});
			auto [bottom, top] = minmax({a.y, b.y, c.y});
			if(right < 0 || top < 0 || left > float(width) || bottom > float(height))
				continue;

			const uint64_t shape = CombineHashes(CombineHashes(CombineHashes(corners[at[0]], corners[at[1]]), corners[at[2]]), look);
			for(int y = tile(bottom, rows); y <= tile(top, rows); ++y) {
				for(int x = tile(left, columns); x <= tile(right, columns); ++x) {
					uint64_t &hash = hashes[y * columns + x];
					hash = CombineHashes(hash, shape);
				}
			}
		}
	}
	return hashes;
}

bool DirtyTiles::IsMostlyChanging() const { return largeChanges >= MAX_LARGE_CHANGES; }

void DirtyTiles::CountLargeChange(const vector<Rect> &parts)
{
	float area = 0;
	for(const Rect &part : parts)
		area += part.Width() * part.Height();
	const bool isSmall = parts.size() <= MAX_PARTS && area < float(last->width) * float(last->height) * MAX_DIRTY_SHARE;
	largeChanges = isSmall ? 0 : largeChanges + 1;
}

// Joins neighbouring tiles in a row, and rows below each other with the same ends.
vector<Rect> DirtyTiles::JoinChanged(const Frame &before, const Frame &now)
{
	vector<Rect> parts;
	const int columns = CountTiles(now.width), rows = CountTiles(now.height);
	for(int y = 0; y < rows; ++y) {
		for(int x = 0; x < columns; ++x) {
			auto isNew = [&](int column) {
				return column < columns && now.tiles[y * columns + column] != before.tiles[y * columns + column];
			};
			if(!isNew(x))
				continue;

			const int first = x;
			while(isNew(x + 1))
				++x;
			Rect run{float(first * TILE_PIXELS), float(y * TILE_PIXELS), float((x + 1) * TILE_PIXELS), float((y + 1) * TILE_PIXELS)};
			auto below = ranges::find_if(parts,
				[&](const Rect &part) { return part.top == run.bottom && part.left == run.left && part.right == run.right; });
			if(below == parts.end())
				parts.push_back(run);
			else
				below->top = run.top;
		}
	}
	return parts;
}
}

#include "DirtyTiles.h"

#include "Texture.h"

using namespace std;

namespace Engine {
namespace {
	constexpr int TILE = 64;
	// With so much of the screen in motion each picture is painted whole, and only now and then one is looked at.
	constexpr float MUCH = 0.5f;
	constexpr int PAUSE = 15;
	// Each part goes through the whole list of shapes.
	constexpr size_t MANY = 24;

	uint64_t Mixed(uint64_t a, uint64_t b)
	{
		a = (a ^ b) * 0x9E3779B97F4A7C15;
		return a ^ a >> 32;
	}

	uint64_t SumOf(const Vertex &v)
	{
		auto [place, picture, colours] = bit_cast<array<uint64_t, 3>>(v);
		return Mixed(Mixed(place, picture), colours);
	}
}

// For each tile all shapes that touch it, in the order in which they are painted.
vector<uint64_t> DirtyTiles::Sums(const DrawList &list) const
{
	vector<uint64_t> corners, sums(size_t(columns * rows), 1);
	corners.reserve(list.Vertices().size());
	for(const Vertex &v : list.Vertices())
		corners.push_back(SumOf(v));
	auto tile = [](float pixel, int count) { return int(fmin(fmax(pixel / TILE, 0.f), float(count - 1))); };
	const DrawStep &last = list.Steps().back();
	uint32_t from = last.firstCall;
	for(const DrawStep &step : list.Steps())
		if(step.isGroup)
			from = min(from, step.firstCall);
	for(const DrawCall &call : span(list.Calls()).subspan(from, last.firstCall + last.calls - from)) {
		// A look of its own moves by itself. What another camera sees changes only in pictures that are painted anew as a whole.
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

optional<vector<Rect>> DirtyTiles::Take(const DrawList &list, int w, int h)
{
	++pictures;
	// A ground and what lies on it: the ground is clear, or a picture that stays until something is drawn into a target.
	// What goes over the whole picture is painted each time.
	const vector<DrawStep> &steps = list.Steps();
	auto ground = ranges::find_if(steps, [](const DrawStep &step) { return !step.target; });
	// Groups are looked at with the rest.
	const bool isStill = all_of(steps.begin(), ground, [](const DrawStep &step) { return step.isGroup; });
	bool isPlain = ground != steps.end() && (ground->copied ? !ground->material && steps.end() - ground <= 2 : ground->clears && isStill && steps.end() - ground == 1)
		&& all_of(ground, steps.end(), [&](const DrawStep &step) { return !step.target && (!step.copied || &step == &*ground); });
	if(busy > 0 || !isPlain) {
		busy = max(busy - 1, 0);
		Forget();
		return nullopt;
	}
	if(tie(width, height) != tie(w, h)) {
		tie(width, height, columns, rows) = tuple(w, h, (w + TILE - 1) / TILE, (h + TILE - 1) / TILE);
		Forget();
	}
	vector<uint64_t> before = exchange(tiles, Sums(list));
	uint32_t groundBefore = exchange(shown, ground->copied ? ground->copied->Place().texture : 0);
	if(before.empty() || !isStill || shown != groundBefore)
		return vector<Rect>{{0, 0, float(w), float(h)}};

	// Tiles side by side are one part, and so are rows of them that begin and end alike.
	vector<Rect> parts;
	for(int y = 0; y < rows; ++y)
		for(int x = 0; x < columns; ++x) {
			auto isNew = [&](int column) { return column < columns && tiles[size_t(y * columns + column)] != before[size_t(y * columns + column)]; };
			if(!isNew(x))
				continue;
			int first = x;
			while(isNew(x + 1))
				++x;
			Rect run{float(first * TILE), float(y * TILE), float((x + 1) * TILE), float((y + 1) * TILE)};
			auto below = ranges::find_if(parts, [&](const Rect &part) { return part.top == run.bottom && part.left == run.left && part.right == run.right; });
			below == parts.end() ? parts.push_back(run) : void(below->top = run.top);
		}
	float area = 0;
	for(const Rect &part : parts)
		area += part.Width() * part.Height();
	if(area < float(w) * float(h) * MUCH && parts.size() <= MANY)
		return parts;
	busy = PAUSE;
	Forget();
	return nullopt;
}
}

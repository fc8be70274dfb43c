/*
 * Reduces a picture to a coarse grid of distances, so that a hit test costs one lookup. ForSprite
 * starts a job in the thread pool at the first request for a name, and a later call picks up the
 * result. The cache has no lock, so all calls must come from one thread.
 */
#include "Silhouette.h"

#include "engine/core/RunGuarded.h"
#include "engine/core/ThreadPool.h"
#include "engine/render/Sprites.h"

using namespace std;

namespace Rivu {
const Silhouette &Silhouette::ForSprite(const Text &sprite)
{
	struct Entry {
		future<Silhouette> making;
		optional<Silhouette> made;
	};
	static map<Text, Entry> cache;
	static const Silhouette SQUARE{Pixels()};

	auto [entry, isNew] = cache.try_emplace(sprite);
	auto &[making, made] = entry->second;
	if(isNew) {
		const Sprite *found = Sprites::Find(sprite);
		auto make = [picture = found ? *found : Sprite()] {
			Pixels pixels;
			RunGuarded("silhouette", [&] { pixels = picture.name.empty() ? Pixels() : picture.Read(); });
			return Silhouette(pixels);
		};
		making = ThreadPool::RunForFrame(make);
	}

	// Callers should ask again rather than keep the reference: until the job is done, it leads to
	// SQUARE.
	if(!made && IsReady(making))
		made = making.get();
	return made ? *made : SQUARE;
}

float Silhouette::Distance(Vec2 point) const
{
	// Keeps the cell index in range: 0.999 * 32 is cut to 31, while 1 would give 32.
	constexpr float MAX_INSIDE = 0.999f;
	Vec2 inside{clamp(point.x, 0.f, MAX_INSIDE), clamp(point.y, 0.f, MAX_INSIDE)};
	return (point - inside).Length() + distances[int(inside.y * GRID_SIZE) * GRID_SIZE + int(inside.x * GRID_SIZE)];
}

Silhouette::Silhouette(const Pixels &picture)
{
	constexpr uint32_t MIN_ALPHA = 100;
	constexpr float CELL_SIZE = 1.f / GRID_SIZE;
	auto middle = [](int cell) { return Vec2{float(cell % GRID_SIZE) + 0.5f, float(cell / GRID_SIZE) + 0.5f} * CELL_SIZE; };

	vector<int> covered;
	for(int cell = 0; cell < CELL_COUNT; ++cell) {
		const Vec2 at = middle(cell);
		const size_t row = size_t(at.y * float(picture.height));
		const size_t column = size_t(at.x * float(picture.width));
		const size_t pixel = row * size_t(picture.width) + column;
		if(picture.data.empty() || picture.data[pixel] >> 24 > MIN_ALPHA)
			covered.push_back(cell);
	}

	for(int cell = 0; cell < CELL_COUNT; ++cell) {
		// The search works because covered was filled in ascending order. The start value 2
		// exceeds any distance within the unit square, whose diagonal is about 1.41.
		float nearest = ranges::binary_search(covered, cell) ? 0 : 2;
		for(size_t i = 0; i < covered.size() && nearest > 0; ++i)
			nearest = min(nearest, (middle(covered[i]) - middle(cell)).Length());
		distances[cell] = max(nearest - CELL_SIZE / 2, 0.f);
	}

	for(int cell : covered)
		radius = max(radius, (middle(cell) - Vec2{0.5f, 0.5f}).Length() + CELL_SIZE / 2);
}
}

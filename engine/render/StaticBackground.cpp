#include "StaticBackground.h"

#include "VertexHash.h"

using namespace std;

namespace Engine {
namespace {
	// The area of these triangles, as a multiple of the screen's.
	float CoveredScreens(const DrawList &list, const DrawCall &call, size_t from, size_t to, Vec2 size)
	{
		float area = 0;
		for(size_t i = from; i < to; ++i) {
			const uint32_t *at = &list.Indices()[call.first + i * 3];
			const Vertex &a = list.Vertices()[at[0]], &b = list.Vertices()[at[1]], &c = list.Vertices()[at[2]];
			auto [left, right] = minmax({a.x, b.x, c.x});
			auto [bottom, top] = minmax({a.y, b.y, c.y});
			area += max(min(right, size.x) - max(left, 0.f), 0.f) * max(min(top, size.y) - max(bottom, 0.f), 0.f) / 2;
		}
		return area / (size.x * size.y);
	}

	vector<uint64_t> HashTriangles(const DrawList &list, const DrawCall &call)
	{
		vector<uint64_t> hashes;
		hashes.reserve(call.count / 3);
		for(uint32_t i = call.first; i < call.first + call.count; i += 3) {
			uint64_t hash = 0;
			for(uint32_t corner = i; corner < i + 3; ++corner)
				hash = CombineHashes(hash, HashOf(list.Vertices()[list.Indices()[corner]]));
			hashes.push_back(hash);
		}
		return hashes;
	}
}

StaticBackground::Part StaticBackground::NextFrame(const DrawList &list, const DrawStep &step, Vec2 size)
{
	// A copy costs about as much as one picture over the whole screen: the kept part has to cover the screen this often.
	constexpr float MIN_COVERED_SCREENS = 1.5f;
	// A larger part gets a new picture once it covers the screen this much more often.
	constexpr float MAX_ADDED_SCREENS = 0.5f;
	const DrawCall *call = step.callCount > 0 ? &list.Calls()[step.firstCall] : nullptr;
	if(!call || call->material || call->texture) {
		Forget();
		return {};
	}

	vector<uint64_t> newHashes = HashTriangles(list, *call);
	const size_t unchangedCount = size_t(ranges::mismatch(newHashes, triangleHashes).in1 - newHashes.begin());
	triangleHashes = std::move(newHashes);

	const bool canReuse = keptCount > 0 && unchangedCount >= keptCount &&
		CoveredScreens(list, *call, keptCount, unchangedCount, size) < MAX_ADDED_SCREENS;
	// Scenery often moves in steps: a picture that was good for a while will be so again after this one.
	const bool movesInSteps = unchangedCount < keptCount && wasUsed && keptCount <= triangleHashes.size();
	if(!canReuse && !movesInSteps)
		keptCount = CoveredScreens(list, *call, 0, unchangedCount, size) >= MIN_COVERED_SCREENS ? unchangedCount : 0;
	wasUsed = canReuse;
	return keptCount > 0 ? Part{call->first + uint32_t(keptCount * 3), !canReuse} : Part{};
}

void StaticBackground::Forget()
{
	triangleHashes.clear();
	keptCount = 0;
}
}

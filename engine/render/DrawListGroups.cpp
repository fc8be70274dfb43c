// Groups of shapes that fade as one picture.
#include "DrawList.h"

#include "Material.h"
#include "RenderTarget.h"

using namespace std;

namespace Engine {
namespace {
	// Multiplies all channels of a premultiplied colour.
	uint32_t Faded(uint32_t color, float alpha)
	{
		// Scales the four bytes one by one and rounds: 0xFF at 0.5 becomes 128. An alpha above 1
		// could spill into the next channel.
		uint32_t faded = 0;
		for(int bits = 0; bits < 32; bits += 8)
			faded |= uint32_t(float(color >> bits & 0xFF) * alpha + 0.5f) << bits;
		return faded;
	}
}

// A render target for groups. Groups that do not overlap share one.
struct DrawList::Layer {
	Obj<RenderTarget> target;
	// The boxes of the groups that are already in this picture. A new one may not overlap them, or
	// its quad would show their shapes too.
	vector<Rect> taken;
	vector<Batch> parts;

	bool HasRoom(const Rect &box) const
	{
		return ranges::none_of(taken, [&](const Rect &other) { return box.Overlaps(other); });
	}
};

void DrawList::BeginGroup(float alpha)
{
	// A group within a group is a part of the outer one.
	if(isInGroup || alpha <= 0)
		return;
	isInGroup = true;
	const uint32_t first = uint32_t(vertices.size());
	groups.push_back({alpha, first, uint32_t(unsortedIndices.size())});
	// Reserves the corners and two triangles of the quad that may later show the group; ShowGroup
	// fills in the corners. The group's own shapes follow after these four vertices, which is how
	// EndGroup can tell whether there are any.
	vertices.resize(first + 4);
	unsortedIndices.insert(unsortedIndices.end(), {first, first + 1, first + 2, first, first + 2, first + 3});
}

void DrawList::EndGroup()
{
	const bool hasGroup = exchange(isInGroup, false);
	// A group in which nothing was drawn is removed.
	if(!hasGroup || vertices.size() > groups.back().firstVertex + 4)
		return;
	vertices.resize(groups.back().firstVertex);
	unsortedIndices.resize(groups.back().firstIndex);
	groups.pop_back();
}

vector<Obj<RenderTarget>> DrawList::DrawGroups(Vec2 size, const Transform &view)
{
	vector<Obj<RenderTarget>> targets;
	for(const Layer &layer : PlaceGroups(size)) {
		DrawStep step;
		step.target = layer.target;
		step.firstCall = uint32_t(calls.size());
		for(const Batch &part : layer.parts)
			AppendToCalls(part, calls.size() == step.firstCall);
		step.callCount = uint32_t(calls.size()) - step.firstCall;
		// Starts out transparent, so that the picture holds nothing but the shapes of its groups.
		step.clearColor = Color{0, 0, 0, 0};
		step.view = view;
		step.isGroup = true;

		AddStep(step);
		targets.push_back(layer.target);
	}
	return targets;
}

span<DrawList::Batch> DrawList::LongestRun(size_t group)
{
	// Sorting can put other shapes between those of a group, and one quad can only stand in for
	// batches that follow each other. The longest run is the one with the most indices, not the
	// most batches; the earlier one wins a tie.
	span<Batch> longest;
	uint32_t most = 0;
	for(size_t i = 0; i < batches.size(); ++i) {
		const size_t first = i;
		uint32_t count = 0;
		// This stops at a batch of another group, so the outer loop can step over it without
		// missing anything.
		for(; i < batches.size() && batches[i].group == group; ++i)
			count += batches[i].count;
		if(count > most) {
			most = count;
			longest = span(batches).subspan(first, i - first);
		}
	}

	return longest;
}

Rect DrawList::Covered(span<const Batch> parts, Vec2 size) const
{
	// Starts inside out, so that without any parts the left edge stays right of the right one,
	// which PlaceGroups takes as unseen.
	Rect box{size.x, size.y, 0, 0};
	for(const Batch &part : parts) {
		for(uint32_t i = part.first; i < part.first + part.count; ++i) {
			const Vertex &v = vertices[unsortedIndices[i]];
			box.Include(v.x, v.y);
		}
	}
	// Rounds outwards to whole pixels, then cuts at the picture's edges: 10.4 to 20.2 becomes 10
	// to 21.
	return {max(floor(box.left), 0.f), max(floor(box.bottom), 0.f), min(ceil(box.right), size.x), min(ceil(box.top), size.y)};
}

void DrawList::Fade(const Batch &part, float alpha)
{
	// The corners of a part are consecutive.
	const auto [first, last] = ranges::minmax(span(unsortedIndices).subspan(part.first, part.count));
	// Goes through the vertices and not the indices, since a corner shared by two triangles would
	// otherwise fade twice.
	for(uint32_t i = first; i <= last; ++i)
		vertices[i].color = Faded(vertices[i].color, alpha);
}

void DrawList::ShowGroup(const Group &group, const Rect &box, Vec2 size)
{
	constexpr uint32_t WHITE = 0xFFFFFFFF;
	Vertex *to = vertices.data() + group.firstVertex;

	// The order of the corners fits the indices from BeginGroup. Position and texture coordinates
	// name the same place, so the picture appears just where its shapes would have been.
	for(Vec2 at : {Vec2{box.left, box.bottom}, Vec2{box.left, box.top}, Vec2{box.right, box.top}, Vec2{box.right, box.bottom}}) {
		*to++ = {
			.x = at.x,
			.y = at.y,
			.u = uint16_t(at.x / size.x * Region::UNITS_PER_PAGE + 0.5f),
			.v = uint16_t(at.y / size.y * Region::UNITS_PER_PAGE + 0.5f),
			.page = 0,
			.spare = 0,
			.color = Faded(WHITE, group.alpha),
			.light = 0,
		};
	}
}

// Takes the groups out of the drawing order, and puts a quad with the picture of each in its place.
vector<DrawList::Layer> DrawList::PlaceGroups(Vec2 size)
{
	// The most targets that a phone can bear: the parts of further groups fade one by one.
	constexpr size_t MAX_TARGETS = 2;
	vector<Layer> layers;
	if(!groups.empty())
		SortBatches();

	for(size_t i = 0; i < groups.size(); ++i) {
		const span<Batch> whole = LongestRun(i);
		const Rect box = Covered(whole, size);
		auto layer = ranges::find_if(layers, [&](const Layer &l) { return l.HasRoom(box); });
		const bool isSeen = box.left < box.right && box.bottom < box.top;
		const bool isWhole = isSeen && (layer != layers.end() || layers.size() < MAX_TARGETS);

		for(const Batch &part : batches) {
			// Fades what the quad will not show: batches outside the run, or the whole group when
			// it gets no target. The run itself must be left alone, as the quad already carries
			// the alpha.
			if(part.group == i && !(isWhole && &part >= whole.data() && &part < whole.data() + whole.size()))
				Fade(part, groups[i].alpha);
		}
		if(!isWhole)
			continue;

		if(layer == layers.end())
			layer = layers.insert(layer, {RenderTargetPool::Acquire(int(size.x), int(size.y)), {}, {}});
		layer->taken.push_back(box);
		// The parts are copied before the quad overwrites the first of them.
		layer->parts.insert(layer->parts.end(), whole.begin(), whole.end());

		ShowGroup(groups[i], box, size);
		whole[0] = {
			.order = whole[0].order,
			.material = nullptr,
			.texture = layer->target->GetRegion().texture,
			.isLit = false,
			.first = groups[i].firstIndex,
			.count = 6,
			.group = nullopt,
		};
		const auto first = batches.begin() + (whole.data() - batches.data());
		// The quad keeps the first place of the run and the rest goes: of batches 3 to 7, 4 to 7
		// are erased. Later batches move up, so `whole` is of no use afterwards and each round
		// looks for its run anew.
		batches.erase(first + 1, first + long(whole.size()));
	}
	return layers;
}
}

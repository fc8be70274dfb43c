/*
 * Gives scene objects their materials, shader values and place in the drawing order, and draws
 * sprites with them. Drawing works on the painter's current state: ApplyLook writes the look and
 * the order into it, and the sprite's OnDraw then scales the place, draws, and puts the changed
 * values back. Materials and overrides are lists indexed by surface, and a surface beyond the
 * materials falls back to the graphic's own one.
 */
#include "Renderer.h"

#include "engine/render/Painter.h"
#include "engine/render/Sprites.h"
#include "engine/system/Screen.h"

using namespace std;

namespace Engine {
namespace {
	// Where there is no material.
	Obj<Material> DefaultMaterial() { return Material::ForShader("Standard"); }
}

Rect Renderer::Bounds() const { return node->WorldRect(); }

const vector<Obj<Material>> &Renderer::Materials()
{
	// The first call sets the flag and copies; later calls return the same copies until
	// SetSharedMaterials clears the flag. An empty list gets one entry first, so surface 0 exists.
	if(!exchange(ownsMaterials, true)) {
		if(materials.empty())
			materials.push_back(material ? material : DefaultMaterial());
		for(Obj<Material> &m : materials)
			m = m ? m->Copy() : nullptr;
	}
	return materials;
}

ShaderValues &Renderer::Overrides(int surface)
{
	if(surface < 0)
		throw RangeError("no surface " + to_string(surface));
	// Growing the list may move its elements, so a reference from an earlier call must not be kept
	// across a call for a higher surface.
	if(overrides.size() <= size_t(surface))
		overrides.resize(size_t(surface) + 1);
	return overrides[surface];
}

void Renderer::ApplyLook(Painter &painter, int surface) const
{
	Painter::State &state = painter.Current();
	if(state.HasForcedLook())
		return;

	const auto i = size_t(surface);
	// A block without values counts as none, so it does not bring in the default material where
	// there is no other.
	const ShaderValues *block = i < overrides.size() && !overrides[i].IsEmpty() ? &overrides[i] : nullptr;
	Obj<Material> used = i < materials.size() ? materials[i] : material;
	if(!used && block)
		used = DefaultMaterial();

	Graphic::ApplyLook(painter, used.Get(), block);
	// In a canvas, a renderer with the default layer and order 0 keeps the order that the state
	// already has.
	if(!state.isInCanvas || sortingLayer != DEFAULT_LAYER || order != 0)
		state.order = {sortingLayer, order, state.place.at.z};
}

void SpriteRenderer::OnDraw(Painter &painter)
{
	const Sprite *picture = cachedSprite.Find(sprite);
	if(!picture || color.a <= 0)
		return;

	// Saves only what changes: a copy of the whole state would cost more than drawing the picture.
	Painter::State &state = painter.Current();
	// A tuple of references: assigning `before` to it at the end writes all five values back into
	// the state.
	auto changed = tie(state.place, state.size, state.pivot, state.order, state.mask);
	const tuple<Transform, Vec2, Vec2, DrawOrder, Rect> before = changed;

	ApplyLook(painter);
	constexpr float SCALE = 1 / Screen::UNITS_PER_SCENE_UNIT;
	Vec2 scale{SCALE, SCALE};
	// A sized node stretches the picture: a width of 200 for a picture 100 wide gives a scale of
	// 2. Without a size, the picture's own pivot counts too, as its distance from the centre.
	if(state.size.x > 0 && picture->size.x > 0)
		scale = {state.size.x / picture->size.x, state.size.y / picture->size.y};
	else
		state.pivot = state.pivot + picture->pivot - Vec2{0.5f, 0.5f};

	state.place.x = state.place.x * (flipX ? -scale.x : scale.x);
	state.place.y = state.place.y * (flipY ? -scale.y : scale.y);
	state.size = picture->size;
	painter.DrawSprite(*picture, painter.Bounds(), color);

	changed = before;
	ClearLook(painter);
}

Rect SpriteRenderer::Bounds() const
{
	const Sprite *picture = Sprites::Find(sprite);
	if(node->WholeSize() != Vec2() || !picture)
		return Renderer::Bounds();
	return node->World().BoundsOf(Rect::AroundPivot(picture->size * (1 / Screen::UNITS_PER_SCENE_UNIT), node->pivot));
}

REFLECT(Renderer, Graphic) { FIELDS(sortingLayer, order); }
REFLECT(SpriteRenderer, Renderer) { FIELDS(sprite, flipX, flipY); }
}

#include "Renderer.h"

#include "Painter.h"
#include "Sprites.h"

using namespace std;

namespace Engine {
namespace {
	Rect BoundsOf(const Transform &place, Vec2 pivot, Vec2 size)
	{
		const float left = -pivot.x * size.x, right = (1 - pivot.x) * size.x;
		const float bottom = -pivot.y * size.y, top = (1 - pivot.y) * size.y;
		return place.BoundsOf({left, bottom, right, top});
	}
}

void Renderer::Begin(Painter &painter, int surface) const
{
	Painter::State &now = painter.Current();
	if(now.isForced)
		return;
	const auto i = size_t(surface);
	const vector<Obj<Material>> &materials = !ownMaterials.empty() ? ownMaterials : sharedMaterials;
	const Values *block = i < overrides.size() && !overrides[i].IsEmpty() ? &overrides[i] : nullptr;
	Obj<Material> used = i < materials.size() ? materials[i] : material;
	if(!used && block)
		used = Material::ForShader(DefaultShader());
	Graphic::Begin(painter, used.Get(), block);
	if(!now.isPlaced || sortingLayer != DEFAULT_LAYER || order != 0)
		now.order = {sortingLayer, order, now.place.at.z};
}

const vector<Obj<Material>> &Renderer::Materials()
{
	if(ownMaterials.empty()) {
		for(const Obj<Material> &m : sharedMaterials)
			ownMaterials.push_back(m ? m->Copy() : nullptr);
		if(ownMaterials.empty())
			ownMaterials.push_back(material ? material->Copy() : Material::ForShader(DefaultShader()));
	}
	return ownMaterials;
}

Values &Renderer::Overrides(int surface)
{
	if(surface < 0)
		throw RangeError("no surface " + to_string(surface));
	if(overrides.size() <= size_t(surface))
		overrides.resize(size_t(surface) + 1);
	return overrides[size_t(surface)];
}

Rect Renderer::Bounds() const { return node->WorldRect(); }

Rect SpriteRenderer::Bounds() const
{
	const Sprite *picture = Sprites::Find(sprite);
	if(node->Size() != Vec2() || !picture)
		return Renderer::Bounds();
	return BoundsOf(node->World(), node->pivot, {picture->size.x / 100, picture->size.y / 100});
}

void SpriteRenderer::OnDraw(Painter &painter)
{
	const Sprite *picture = cachedSprite.Find(sprite);
	if(!picture || color.a <= 0)
		return;

	// Saves only what changes: a copy of the whole state would cost more than drawing the picture.
	Painter::State &now = painter.Current();
	Transform place = now.place;
	Vec2 size = now.size, pivot = now.pivot;
	DrawOrder order = now.order;
	Rect mask = now.mask;

	Begin(painter);
	Vec2 scale{0.01f, 0.01f};
	if(size.x > 0 && picture->size.x > 0)
		scale = {size.x / picture->size.x, size.y / picture->size.y};
	else
		now.pivot = now.pivot + picture->pivot - Vec2{0.5f, 0.5f};

	now.place.x = now.place.x * (flipX ? -scale.x : scale.x);
	now.place.y = now.place.y * (flipY ? -scale.y : scale.y);
	now.size = picture->size;
	painter.Picture(*picture, painter.Bounds(), color);

	now.place = place;
	now.size = size;
	now.pivot = pivot;
	now.order = order;
	now.mask = mask;
	now.adds = false;
	now.factors = now.tint;
	now.light = {0, 0, 0, 0};
	now.material = now.shape;
}

REFLECT(Renderer, Graphic) { FIELDS(sortingLayer, order); }
REFLECT(SpriteRenderer, Renderer) { FIELDS(sprite, flipX, flipY); }
}

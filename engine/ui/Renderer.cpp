#include "Renderer.h"

#include "Painter.h"
#include "Sprites.h"

using namespace std;

namespace Engine {
void Renderer::Begin(Painter &painter) const
{
	Graphic::Begin(painter);
	if(!painter.Now().isOnCanvas || sortingLayer != DEFAULT_LAYER || order != 0)
		painter.Now().order = {sortingLayer, order, painter.Now().place.at.z};
}

namespace {
	Rect Around(const Affine &place, const Rect &box)
	{
		Rect all{1e9f, 1e9f, -1e9f, -1e9f};
		for(Vec3 corner : {Vec3{box.left, box.bottom, 0}, Vec3{box.left, box.top, 0}, Vec3{box.right, box.top, 0}, Vec3{box.right, box.bottom, 0}}) {
			Vec3 at = place * corner;
			all = {min(all.left, at.x), min(all.bottom, at.y), max(all.right, at.x), max(all.top, at.y)};
		}
		return all;
	}
}

Rect Renderer::Bounds() const
{
	Vec2 size = node->Size();
	return Around(node->World(), {-node->pivot.x * size.x, -node->pivot.y * size.y, (1 - node->pivot.x) * size.x, (1 - node->pivot.y) * size.y});
}

Rect SpriteRenderer::Bounds() const
{
	const Sprite *picture = Sprites::Find(sprite);
	if(node->Size() != Vec2() || !picture)
		return Renderer::Bounds();
	float w = picture->size.x / 100, h = picture->size.y / 100;
	return Around(node->World(), {-node->pivot.x * w, -node->pivot.y * h, (1 - node->pivot.x) * w, (1 - node->pivot.y) * h});
}

void SpriteRenderer::OnDraw(Painter &painter)
{
	const Sprite *picture = Sprites::Find(sprite);
	if(!picture)
		return;
	Painter::State before = painter.Now();
	Painter::State &now = painter.Now();
	Begin(painter);
	Vec2 scale{0.01f, 0.01f};
	if(now.size.x > 0 && picture->size.x > 0)
		scale = {now.size.x / picture->size.x, now.size.y / picture->size.y};
	now.place.x = now.place.x * (flipX ? -scale.x : scale.x);
	now.place.y = now.place.y * (flipY ? -scale.y : scale.y);
	now.size = picture->size;
	painter.Picture(*picture, painter.Bounds(), color);
	now = before;
}

REFLECT(Renderer, Graphic) { FIELDS(sortingLayer, order); }
REFLECT(SpriteRenderer, Renderer) { FIELDS(sprite, flipX, flipY); }
}

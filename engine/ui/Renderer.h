#pragma once

#include "Graphic.h"
#include "engine/render/DrawOrder.h"
#include "engine/render/Material.h"
#include "engine/render/Sprites.h"

namespace Engine {
// The base of what is drawn in the scene itself: pictures, models, particles. Each has its own place in the
// drawing order; without one, below a canvas, the position in the tree counts.
class Renderer : public Graphic {
public:
	// The game itself decides what a touch hits in the scene.
	Renderer() { takesTouches = false; }

	// The area that the renderer covers, in scene units.
	virtual Rect Bounds() const;

	// Several renderers may share these materials. Materials() makes this renderer's own copies.
	void SetSharedMaterials(std::vector<Obj<Material>> shared)
	{
		materials = std::move(shared);
		ownsMaterials = false;
	}

	const std::vector<Obj<Material>> &Materials();
	// Overrides values of the surface's material for this renderer only.
	ShaderValues &Overrides(int surface);

	SortingLayer sortingLayer = DEFAULT_LAYER;
	int order = 0;

protected:
	void ApplyLook(Painter &painter, int surface = 0) const;

private:
	// One for each surface. Surfaces beyond them have the graphic's material.
	std::vector<Obj<Material>> materials;
	bool ownsMaterials = false;
	std::vector<ShaderValues> overrides;
};

// A sprite in the scene: as large as its node, or else at a hundredth of its own size.
class SpriteRenderer : public Renderer {
public:
	void OnDraw(Painter &painter) override;
	Rect Bounds() const override;

	Text sprite;
	bool flipX = false;
	bool flipY = false;

private:
	CachedSprite cachedSprite;
};
}

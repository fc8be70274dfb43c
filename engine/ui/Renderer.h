// What is drawn in the scene itself: fish, models, particles. Each has its own place in the
// drawing order; below something that has one already, one that names none stands as the tree has it.
#pragma once

#include "DrawList.h"
#include "Graphic.h"
#include "Material.h"
#include "Sprites.h"

namespace Engine {
class Renderer : public Graphic {
public:
	// Who has hit a fish is the game's own matter.
	Renderer() { takesTouches = false; }

	// What it covers, in the scene's units.
	virtual Rect Bounds() const;

	// The materials of its surfaces that it shares with others, and its own copies of them, made when first asked for.
	void SetSharedMaterials(std::vector<Obj<Material>> materials) { shared = std::move(materials); own = {}; }
	const std::vector<Obj<Material>> &Materials();
	// Wins over what the material of that surface says, here alone.
	Values &Overrides(int surface);

	SortingLayer sortingLayer = DEFAULT_LAYER;
	int order = 0;

protected:
	void Begin(Painter &painter, int surface = 0) const;
	virtual const char *DefaultShader() const { return "Fish2DShader"; }

private:
	std::vector<Obj<Material>> shared, own;
	std::vector<Values> overrides;
};

// A sprite, a hundredth of its size unless its node has one.
class SpriteRenderer : public Renderer {
public:
	void OnDraw(Painter &painter) override;
	Rect Bounds() const override;

	Text sprite;
	bool flipX = false;
	bool flipY = false;

private:
	CachedSprite seen;
};
}

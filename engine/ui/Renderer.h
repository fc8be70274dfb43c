// What is drawn in the scene itself: fish, models, particles. Each has its own place in the
// drawing order; on a canvas, one that names none takes the canvas's, and stands there as the tree has it.
#pragma once

#include "DrawList.h"
#include "Graphic.h"

namespace Engine {
class Renderer : public Graphic {
public:
	// Who has hit a fish is the game's own matter.
	Renderer() { takesTouches = false; }

	// What it covers, in the scene's units.
	virtual Rect Bounds() const;

	SortingLayer sortingLayer = DEFAULT_LAYER;
	int order = 0;

protected:
	void Begin(Painter &painter) const;
};

// A sprite, a hundredth of its size unless its node has one.
class SpriteRenderer : public Renderer {
public:
	void OnDraw(Painter &painter) override;
	Rect Bounds() const override;

	Text sprite;
	bool flipX = false;
	bool flipY = false;
};
}

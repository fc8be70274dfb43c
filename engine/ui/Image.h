// Pictures in their node's rectangle.
#pragma once

#include "Graphic.h"
#include "engine/render/Sprites.h"

namespace Engine {
// A sprite that fills its node's rectangle, sliced into nine parts where the sprite says so.
class Image : public Graphic {
public:
	enum FillKind { NONE, HORIZONTAL, VERTICAL, RADIAL };
	friend constexpr const char *NamesOf(FillKind) { return "none horizontal vertical radial"; }
	enum Origin { TOP, RIGHT, BOTTOM, LEFT };
	friend constexpr const char *NamesOf(Origin) { return "top right bottom left"; }

	void SetNativeSize();
	void OnDraw(Painter &painter) override;
	bool HitTest(Vec2 pixel) const override;

	Text sprite;
	// Shown instead of `sprite` while it is not empty.
	Text overrideSprite;
	// Keeps the aspect ratio of the sprite, as large as the rectangle allows.
	bool keepAspect = false;
	// Touches go through where the picture's alpha is lower.
	float touchAlphaLimit = 0;
	Fraction fillAmount = 1;
	FillKind fillKind = NONE;
	// Whether it fills from the other end, or anticlockwise.
	bool backwards = false;
	// The side at which a radial fill begins.
	Origin fillOrigin = TOP;

private:
	const Text &ShownSprite() const { return overrideSprite.empty() ? sprite : overrideSprite; }
	// The part of the rectangle that the picture takes.
	Rect PictureBox(const Rect &all, const Sprite &picture) const;
	Rect FilledPart(Rect box) const;
	void DrawFilled(Painter &painter, const Sprite &picture, const Rect &box) const;
	void DrawRadial(Painter &painter, const Sprite &picture, const Rect &box) const;

	CachedSprite cachedSprite;
};

// One picture side by side, as often as it fits into the node's width, and never cut: a hem, a row of flags.
class RepeatedImage : public Graphic {
public:
	void OnDraw(Painter &painter) override;

	Text sprite;

private:
	CachedSprite cachedSprite;
};

// Shows what a camera draws, or a video.
class TexturePicture : public Graphic {
public:
	void OnDraw(Painter &painter) override;

	Obj<Texture> texture;
};
}

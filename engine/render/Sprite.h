#pragma once

#include "Texture.h"
#include "engine/core/Vec.h"

namespace Engine {
struct Edges {
	float left = 0, right = 0, top = 0, bottom = 0;
};

// A drawing or a picture. Sizes count in UI units. SpriteVersions.cpp chooses the size in which it is drawn.
struct Sprite {
	Text name;
	// The size of the box that fills a node's rectangle. Shadows and rims reach beyond it by `overhang`.
	Vec2 size;
	Edges overhang;
	// The strips at the edges that keep their width when the sprite is stretched.
	Edges slice;
	// The point that stands at the node's position.
	Vec2 pivot{0.5f, 0.5f};

	// Adds a sprite that shows a texture, and returns its name. When the texture is freed, the sprite shows nothing.
	static Text FromTexture(Obj<Texture> texture, Vec2 pivot = {});

	bool IsSliced() const { return slice.left + slice.right + slice.top + slice.bottom > 0; }
	// The version to draw at this width in pixels. Sprites have versions of several sizes,
	// so that small ones look as clean as large ones. Until one is made, another stands in, or nothing is drawn.
	const Region &RegionFor(float pixels) const;
	// The drawing while it rushes up or down, drawn out over about so many units. Other sprites stay as they are.
	const Sprite &MotionBlurred(float length) const;
	// Reads or rasterizes the picture again; drawings with one pixel for each unit.
	Pixels Read() const;
	// The alpha at a point, from (0, 0) lower left to (1, 1).
	float AlphaAt(float x, float y) const;

private:
	friend class Sprites;
	friend class CachedSprite;
	friend class SpriteRasterizer;

	// Asks for the largest version.
	static constexpr float UNLIMITED = 1e9f;
	// Narrower pictures get no smaller versions.
	static constexpr int MIN_WIDTH = 40;

	struct Cache {
		// The picture in several sizes, from large to small.
		std::vector<Region> versions;
		// The version for a smaller window, shown until the new ones are made.
		Region placeholder;
		// The screen's resolution when the versions were made.
		float pixelsPerUnit = 0;
		double lastDrawnTime = 0;
		// In how many frames a drawing was shown so much enlarged that it looked soft.
		int softFrames = 0;
		// Whether a material shows the sprite, which is then never freed.
		bool isPinned = false;
		// The versions for MotionBlurred, by their length.
		std::map<int, const Sprite *> motionBlurred;
	};

	// Whether the file is a drawing (SVG), which can be rasterized in any size.
	bool IsDrawing() const { return file.ends_with(".svg"); }
	// Whether the sprite's versions have the screen's resolution.
	bool FollowsScreen() const { return IsDrawing() && !fixedPixelsPerUnit; }
	// Starts making the versions that this width asks for and are not there yet.
	void RequestVersions(float pixels) const;
	const Region &BestVersion(float pixels) const;
	// How wide the usual version is; 0 for those that do not follow the screen.
	float UsualWidth() const;

	Text file;
	Obj<Texture> texture;
	// Blurred drawings are rasterized once for all screens, at this resolution; none for sharp ones, which follow the screen.
	std::optional<float> fixedPixelsPerUnit;
	// A transparent rim keeps the edges smooth when the sprite is rotated. Backgrounds and blurred drawings have none.
	bool hasRim = true;
	// The units over which the drawing is blurred.
	float motionBlur = 0;
	mutable Cache cache;
};
}

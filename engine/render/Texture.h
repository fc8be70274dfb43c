#pragma once

#include "Pixels.h"
#include "Region.h"
#include "engine/core/Shared.h"
#include "engine/core/Vec.h"

namespace Engine {
// Pictures that come or are made while the game runs: downloads, and what cameras draw.
class Texture : public Shared {
public:
	~Texture() override { Free(); }

	static Obj<Texture> FromPixels(Pixels picture);
	// A part of the atlas that others own.
	static Obj<Texture> FromRegion(const Region &place);

	int Width() const { return region.width; }
	int Height() const { return region.height; }
	const Region &GetRegion() const { return region; }
	virtual Pixels Read() const { return pixels; }
	Text ToPng() const { return Read().ToPng(); }
	// Frees the memory. Sprites of this texture then draw nothing.
	void Free();

protected:
	Region region;

private:
	Pixels pixels;
	bool isShared = false;
};

// A texture into which cameras and effects draw.
class RenderTarget : public Texture {
public:
	enum Format { DEFAULT, HDR, LINEAR };

	// A target without a size gets one pixel.
	RenderTarget(int width, int height, int depthBits = 0, Format format = DEFAULT);

	Pixels Read() const override;
	// Whether the picture is interpolated between its pixels.
	bool isSmooth = true;

	const int depthBits;
	const Format format;

	// Reads the picture back from the graphics card; without a card it is transparent.
	static inline std::function<void(const RenderTarget &, Pixels &)> readFromCard;
};

// Temporary targets. One that was released is reused for the next request of its kind, also within the same frame.
namespace RenderTargetPool {
	Obj<RenderTarget> Acquire(int width, int height, int depthBits = 0, RenderTarget::Format format = RenderTarget::DEFAULT);
	void Release(Obj<RenderTarget> &target);
}
}

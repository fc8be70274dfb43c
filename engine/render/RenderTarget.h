#pragma once

#include "Texture.h"

namespace Engine {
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
	static inline std::function<Pixels(const RenderTarget &)> readFromCard;
};

// Temporary targets. One that was released is reused for the next request of its kind, also within the same frame.
namespace RenderTargetPool {
	Obj<RenderTarget> Acquire(int width, int height, int depthBits = 0, RenderTarget::Format format = RenderTarget::DEFAULT);
	void Release(Obj<RenderTarget> &target);
}
}

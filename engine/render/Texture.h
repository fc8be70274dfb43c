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
	// Whether its place in the atlas is its own, and not only borrowed.
	bool ownsRegion = true;
};
}

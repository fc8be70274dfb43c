#pragma once

#include "Mesh.h"
#include "Renderer.h"

namespace Engine {
// A 3D model, lit from above.
class MeshRenderer : public Renderer {
public:
	void OnDraw(Painter &painter) override;
	Rect Bounds() const override;

	// Its name, see Mesh; and a sprite for each surface, the last one for all that remain.
	Text mesh = "cube";
	List<Text> sprites;
	// How dark its shaded side is.
	float shade = 0.45f;

private:
	float LightOn(Vec3 normal) const;
};

// An animated model; views ask for it by this name.
class SkinnedRenderer : public MeshRenderer {};
}

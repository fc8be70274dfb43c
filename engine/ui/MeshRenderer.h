#pragma once

#include "Renderer.h"
#include "engine/render/Mesh.h"

namespace Engine {
// A 3D model, lit from above.
class MeshRenderer : public Renderer {
public:
	void OnDraw(Painter &painter) override;
	Rect Bounds() const override;

	// The name of a Mesh.
	Text mesh = "cube";
	// A sprite for each surface. The last one covers all surfaces that remain.
	SharedList<Text> sprites;
	// How dark the shaded side is.
	float shade = 0.45f;

private:
	float LightOn(Vec3 normal) const;
};

// An animated model; views ask for it by this name.
class SkinnedRenderer : public MeshRenderer {};
}

#pragma once

#include "engine/render/Material.h"
#include "engine/scene/Component.h"

namespace Engine {
// Clips everything below to the shape of the picture on its node. Each mask costs a draw call:
// use RectMask where a rectangle will do.
class ShapeMask : public Component {
public:
	void OnDraw(Painter &painter) override;

private:
	Obj<Material> material;
	// The sprite in the material's texture.
	Text shownSprite;
};

// Clips everything below to its rectangle.
class RectMask : public Component {
public:
	void OnDraw(Painter &painter) override;
};
}

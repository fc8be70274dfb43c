// Drawing outside of the tree, for effects while a frame is painted. It is noted, and done in order when the frame is shown.
#pragma once

#include "Material.h"
#include "RenderTarget.h"
#include "engine/core/Rect.h"

namespace Engine::Draw {
// Draws the source into a target, or to the screen when it is null, with that pass of the material,
// or with all of them, one over the other.
void Copy(Obj<Texture> source, Obj<RenderTarget> target, Obj<Material> material = nullptr, std::string_view passName = "",
	const Rect &part = {0, 0, 1, 1});
// The part of a target that was drawn on in this frame, from 0 to 1, enlarged by `around` pixels.
Rect DrawnArea(const Obj<RenderTarget> &target, float around);
}

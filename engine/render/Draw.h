// Drawing outside of the tree: pictures that are copied through a material, and recorded
// commands. All of it is noted, and done in order when the frame is shown.
#pragma once

#include "Material.h"
#include "Painter.h"
#include "engine/scene/Component.h"

namespace Engine {
namespace Draw {
	// Draws the source into a target, or to the screen when it is null, with that pass of the material,
	// or with all of them, one over the other.
	void Copy(Obj<Texture> source, Obj<RenderTarget> dest, Obj<Material> material = nullptr, std::string_view passName = "",
		const Rect &part = {0, 0, 1, 1});
	// The part of a target that was drawn on in this frame, from 0 to 1, enlarged by `around` pixels.
	Rect DrawnArea(const Obj<RenderTarget> &target, float around);
}

// Recorded drawing commands. They run with the values that they were recorded with, until Clear.
class CommandBuffer : public Shared {
public:
	void Clear() { commands.clear(); }
	void SetTarget(Obj<RenderTarget> newTarget);
	void ClearTarget(const Color &color);
	void SetGlobalFloat(const Text &name, float f) { SetGlobalVector(name, {f, 0, 0, 0}); }
	void SetGlobalVector(const Text &name, Vec4 v);
	void SetGlobalColor(const Text &name, const Color &c) { SetGlobalVector(name, {c.r, c.g, c.b, c.a}); }
	void SetGlobalTexture(const Text &name, Obj<Texture> texture);
	// Draws one surface of the renderer in another material.
	void Draw(Ref<Component> renderer, int surface, Obj<Material> material);
	void Run();

	int Size() const { return int(commands.size()); }

private:
	using Command = std::function<void(Painter &, ShaderValues &, Obj<RenderTarget> &)>;
	std::vector<Command> commands;
};
}

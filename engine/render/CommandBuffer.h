#pragma once

#include "Material.h"
#include "RenderTarget.h"
#include "engine/scene/Component.h"

namespace Engine {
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
	using Command = std::function<void(ScenePainter &, ShaderValues &, Obj<RenderTarget> &)>;
	std::vector<Command> commands;
};
}

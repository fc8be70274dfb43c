// Drawing beside the tree: pictures that are copied through a material, and lists of things that
// are drawn once more. All of it is noted and done in order when the picture is shown.
#pragma once

#include "Component.h"
#include "Material.h"
#include "Painter.h"

namespace Engine {
namespace Draw {
	// Fills a target, or the screen when it is none, with what the material's pass makes of the source;
	// with all its passes, one over the other, when none is named.
	void Copy(Obj<Texture> source, Obj<RenderTarget> dest, Obj<Material> material = nullptr, int pass = -1, const Rect &part = {0, 0, 1, 1});
	// How much of a target has been drawn on since the picture was begun, each way from 0 to 1; with this many pixels around it.
	Rect DrawnArea(const Obj<RenderTarget> &target, float around);
}

// What the device can do, for those who have a simpler way.
struct GraphicsCard {
	static inline bool hasEffects = true, hasHalfFloat = false, hasDepth = true, computes = false, isMobile = false;
	static inline int shaderLevel = 45;
};

// What was recorded stays until it is recorded anew, with the values that it had.
class CommandList : public Shared {
public:
	void Clear() { commands.clear(); }
	void SetTarget(Obj<RenderTarget> target);
	void ClearTarget(bool depth, const Colour &colour);
	void SetGlobalFloat(const Text &name, float f) { SetGlobalVector(name, {f, 0, 0, 0}); }
	void SetGlobalVector(const Text &name, Vec4 v);
	void SetGlobalColor(const Text &name, const Colour &c) { SetGlobalVector(name, {c.r, c.g, c.b, c.a}); }
	void SetGlobalTexture(const Text &name, Obj<Texture> texture);
	// One of its surfaces, in another material.
	void Draw(Ref<Component> renderer, int subMesh, Obj<Material> material);
	void Run();

	int Size() const { return int(commands.size()); }

private:
	using Command = std::function<void(Painter &, Values &, Obj<RenderTarget> &)>;
	std::vector<Command> commands;
};
}

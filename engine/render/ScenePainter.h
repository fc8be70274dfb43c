#pragma once

#include "Painter.h"

namespace Engine {
class RenderTarget;

// The area in which a component takes touches.
struct TouchArea {
	Ref<Component> owner;
	DrawOrder order;
	Transform place;
	// The area for touches, in the component's own units.
	Rect box;
	// The drawn area, in the same units.
	Rect drawn;
	// The mask that cuts the component off, in pixels.
	Rect mask;

	bool Holds(Vec2 pixel) const { return Distance(pixel, box) == 0; }
	// From a pixel to one of the boxes, in the component's own units; infinite outside the mask.
	float Distance(Vec2 pixel, const Rect &toBox) const;
	// The pixels in which the component takes touches.
	Rect OnScreen() const;
};

// Draws the tree of nodes in each frame, and remembers where components take touches.
class ScenePainter : public Painter {
public:
	// Draws what every camera sees.
	void Paint();
	// The painter that is drawing a frame; none between frames.
	static ScenePainter *Drawing() { return drawing; }
	const std::vector<TouchArea> &TouchAreas() const { return touchAreas; }

	// For effects, while a frame is drawn. Copies a picture through a material without a program, and replaces what the target holds.
	void Copy(const Texture &source, const Obj<RenderTarget> &target, const Material &material);
	// A single component in another look, into a target of its own.
	void DrawAlone(Component &component, int surface, const Obj<MaterialState> &material, const Obj<RenderTarget> &target);

private:
	// An effect of a camera.
	struct Effect;
	static std::vector<Effect> EffectsOf(const Camera &camera);
	// What an effect has drawn in an earlier frame and can show again. Nothing below it has to be drawn.
	struct CachedResult;
	static CachedResult FindCachedResult(const std::vector<Effect> &effects, Vec2 size);
	void DrawCamera(Camera &camera, bool clears);
	// Draws all that the camera sees. Returns the targets of the groups that fade as one picture.
	std::vector<Obj<RenderTarget>> DrawNodes(Camera &camera);
	void Draw(const Node &node);
	void AddTouchArea(Component &component);
	// Notes a step that draws all new calls, or some of them.
	void AddStepForNewCalls(const Obj<RenderTarget> &target, std::optional<Color> clearColor = {});
	void AddStepForCalls(const Obj<RenderTarget> &target, size_t from, size_t to, std::optional<Color> clearColor = {});

	static inline ScenePainter *drawing = nullptr;
	// The camera that is drawing, when cameras are limited to certain layers.
	const Camera *layeredCamera = nullptr;
	// Pictures that are shown elsewhere take no touches.
	bool isOnScreen = true;
	std::vector<TouchArea> touchAreas;
	std::vector<Ref<Node>> resized;
};
}

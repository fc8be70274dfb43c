// Cameras that show the scene. A scene needs none of its own: there is always a main camera.
#pragma once

#include "DrawOrder.h"
#include "RenderTarget.h"
#include "engine/core/Callback.h"
#include "engine/scene/Component.h"

namespace Engine {
// A full-screen effect, for components beside a camera. Each effect gets the picture that the one
// before it has drawn, and has to fill `target`.
class PostProcess {
public:
	virtual void OnPicture(Obj<Texture> source, Obj<RenderTarget> target) = 0;
	// False skips the effect for this frame, which costs nothing.
	virtual bool HasWork() const { return true; }
	// The last result, if the next frame of this size can show it again; null to have it made anew.
	virtual Obj<Texture> ReuseResult(int /*width*/, int /*height*/) { return nullptr; }
	// The effect covers only what is drawn before this place in the order; the rest is drawn on top, unchanged.
	virtual DrawOrder LastOrder() const { return {TOP_LAYER}; }
};

class Camera : public Component {
public:
	// The camera that shows the scene on the screen.
	static Ref<Camera> Main();
	// All enabled cameras, in the order in which they draw.
	static std::vector<Ref<Camera>> All();

	// Half the height of the visible part, in the scene's units.
	float HalfHeight() const;
	// The size of the picture in pixels.
	Vec2 Pixels() const;
	// Leads from the scene to pixels, which count from the lower left corner.
	Transform View() const;
	bool Draws(const Node &node) const;
	// Whether any camera is limited to certain layers.
	static bool HaveLayers();

	void OnEnable() override;
	void OnDisable() override;

	// 0 fits the screen: 3.2, and more on a narrow one.
	float halfHeight = 0;
	// The layers of nodes that the camera shows. Without any it shows all that no other camera lists.
	SharedList<Text> layers;
	// Cameras with a lower depth draw first.
	float depth = 0;
	bool wantsDepth = false;
	// What the camera draws on; the screen when there is none.
	Obj<RenderTarget> target;
	// Run after the camera has drawn: Add({list.Get(), &CommandBuffer::Run}).
	Callbacks<> commandBuffers;
};
}

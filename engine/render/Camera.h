// What looks at the scene. A scene needs none of its own: the main camera is always there.
#pragma once

#include "Callback.h"
#include "Component.h"
#include "DrawList.h"
#include "Texture.h"

namespace Engine {
// For components beside a camera: changes its picture on the way to the screen. One after the
// other gets what the one before has left; who has nothing to change copies.
class PostProcess {
public:
	virtual void OnPicture(Obj<Texture> source, Obj<RenderTarget> dest) = 0;
	// One that would only copy is passed over, and costs nothing.
	virtual bool HasWork() const { return true; }
	// Its cached last result, if that is valid for the next picture of this size, too.
	virtual Obj<Texture> Rest(int /*width*/, int /*height*/) { return nullptr; }
	// What has this place in the drawing order or a later one lies over the picture, and stays as it is.
	virtual DrawOrder Reach() const { return {TOP_LAYER}; }
};

class Camera : public Component {
public:
	// The one that shows the scene on the screen.
	static Ref<Camera> Main();
	// All that take part, in their order.
	static std::vector<Ref<Camera>> All();

	// Half of what it sees from the bottom to the top, in the scene's units.
	float HalfHeight() const;
	void SetHalfHeight(float to) { halfHeight = to; }
	// What it draws into, in pixels.
	Vec2 Pixels() const;
	// From the scene to these pixels, counted from the lower left corner.
	Affine View() const;
	bool Draws(const Node &node) const;
	// Whether any of them asks for certain nodes.
	static bool AreParted();
	void RemoveCommandLists() { commandLists.Clear(); }

	void OnEnable() override;
	void OnDisable() override;

	// 0 is what fits the screen: 3.2, and more where it is narrow.
	float halfHeight = 0;
	// The nodes that it shows. Without any it shows all that no other camera asks for.
	List<Text> layers;
	// Lower ones draw first.
	float depth = 0;
	bool wantsDepth = false;
	// The screen when there is none.
	Obj<RenderTarget> target;
	// Run after it has drawn: Add({list.Get(), &CommandList::Run}).
	Callbacks<> commandLists;
};
}

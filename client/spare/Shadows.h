// Shadows of pictures and models.
#pragma once

#include "client/core/Owned.h"
#include "engine/ui/Renderer.h"

namespace Rivu {
// A shadow with a picture of its own that follows its caster. The last part of its offset is its scale.
class ShadowAdapt : public Component {
public:
	void OnLateFrame() override;

	// The direction of the scene's light.
	static void SetLight(const Vec4 &offset) { shadowOffsetSign = {offset.x, offset.y * 2, offset.z, offset.w}; }
	static inline Owned<Vec4, ShadowAdapt> shadowOffsetSign = Vec4{1, 1, 1, 1};
	Vec3 shadowOffset{0.5f, 0.5f, 1};
	Ref<Node> transCaster;
};

// Sets the direction of a scene's light.
class SetGlobalShadowOffset : public Component {
public:
	void OnCreate() override;

	Vec4 SceneShadowOffset{1, 1, 1, 1};
};

// Tells whether the node's model casts a shadow.
class ShadowPassOnOff : public Component {
public:
	void OnStart() override;

	bool useShadow = false;
};
}

#pragma once

#include "engine/ui/Renderer.h"

namespace Rivu {
// A shadow with the sprite's own picture, also while the sprite is animated.
class SpriteShadow : public Component {
public:
	void OnStart() override;
	void OnLateFrame() override { FollowCaster(); }

	Obj<Material> shadowMaterial;
	Color shadowColor{0, 0, 0, 1};
	Vec2 shadowOffset{0.5f, 0.5f};

private:
	void FollowCaster();

	Ref<SpriteRenderer> renderCaster, renderShadow;
	Ref<Node> transCaster, transShadow;
};
}

#pragma once

#include "client/rendering/Outlines.h"

namespace Rivu {
// Records every surface of its models. The buffer runs only when other code runs it.
class OutLightRTController : public PostEffectBase {
public:
	void OnEnable() override;
	void OnDisable() override;
	void setCommandBuffer(Obj<CommandBuffer> buffer, Ref<Node> target);

	Obj<CommandBuffer> commandBuffer;
	// The template brings it: without one, nothing is drawn.
	Obj<Material> outlineMaterial;
	Text outlineShader = "Custom/OutlineMask";
	Ref<Node> targetObject;

private:
	Obj<RenderTarget> renderTexture;
};
}

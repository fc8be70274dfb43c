// A glow that breathes around marked models: they are drawn once more as a mask, the mask is
// blurred, and what of it lies outside of them shines on the camera's picture.
#pragma once

#include "Camera.h"
#include "Draw.h"

namespace Rivu {
class PostEffectBase : public Component {
public:
	// Of the blur and what it is laid over with.
	Text shader = "Custom/Outline";

protected:
	// None when the device cannot run it.
	static Obj<Material> GenerateMaterial(const Text &shader);
	Obj<Material> _Material();

	Obj<Material> _material;
};

// Beside what is to glow.
class OutlineBreath : public Component {
public:
	void OnEnable() override { ++count; }
	void OnDisable() override { --count; }

	static inline int count = 0;
	// Of what has no material that says it.
	Colour color;
	float outlightBreathSpeed = 20;
	float breathMaxLight = 1;
	float breathMinLight = 0;
	float outLightStrengh = 0;
};

class OutlinePostEffectCmdBuffer : public PostEffectBase, public PostProcess {
public:
	void OnEnable() override;
	void OnDisable() override;
	void OnPicture(Obj<Texture> source, Obj<RenderTarget> dest) override;
	bool HasWork() const override { return OutlineBreath::count > 0; }
	DrawOrder Reach() const override { return {upTo, order, 1e9f}; }
	// Who glows and how is recorded, not looked up: after models have come, or changed, it is told.
	void addOutLightFish();
	void setCommandBuffer(Obj<CommandList> commandBuffer, Ref<Node> target);

	static inline Ref<OutlinePostEffectCmdBuffer> _inst;
	Text outlineShader = "Custom/OutlineMask";
	float samplerScale = 1;
	int downSample = 4;
	// What lies there in the drawing order, or later, covers the glow.
	SortingLayer upTo = TOP_LAYER;
	int order = 0;
	int iteration = 1;
	float outLineStrength = 3;
	Ref<Camera> Orthographic_Camera;
	Ref<Node> targetObject_Orthographic;

private:
	Obj<RenderTarget> renderTexture;
	Obj<CommandList> commandBuffer_Orthographic;
	Obj<Material> outlineMaterial;
};

// Records the same for every surface of its models. Nothing runs the list but who asks for it.
class OutLightRTController : public PostEffectBase {
public:
	void OnEnable() override;
	void setCommandBuffer(Obj<CommandList> commandBuffer, Ref<Node> target);

	Obj<CommandList> commandBuffer;
	Obj<Material> outlineMaterial;
	Text outlineShader = "Custom/OutlineMask";
	Ref<Node> targetObject;

private:
	Obj<RenderTarget> renderTexture;
};

// A mask: the dark that leaves a light around a bone of an effect model.
class OutLightFishMaks : public Component {
public:
	void OnStart() override;
	void OnFrame() override { CalculatePos(); }
	void OnDisable() override { FishDeadAnimator(); }
	void CalculatePos();
	void FishDeadAnimator();

	Ref<Node> HammerBone;

private:
	Ref<Node> Mask;
	Ref<SpriteRenderer> MaskMaterial;
};
}

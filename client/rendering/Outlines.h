// A pulsing glow around marked models: the models are drawn again as a mask, the mask is blurred, and its part outside of the models is
// added to the camera's picture.
#pragma once

#include "engine/render/Camera.h"
#include "engine/render/CommandBuffer.h"

namespace Rivu {
// What effects with outlines have in common.
class PostEffectBase : public Component {
public:
	// Shader for the blur and for adding it to the picture.
	Text shader = "Custom/Outline";

protected:
	// None when the device does not support the shader.
	static Obj<Material> GenerateMaterial(const Text &name);
	Obj<Material> _Material();
	static Obj<RenderTarget> AcquireScreenSized();

	enum class Surfaces { FIRST, ALL };
	// Clears the target, and draws the active, marked models below a node on it: the first surface of each, or all surfaces.
	static void RecordOutlines(CommandBuffer &buffer, const Obj<RenderTarget> &target, Ref<Node> root, const Obj<Material> &outline,
		Surfaces surfaces);

	Obj<Material> _material;
};

// Marks the model on the same node as glowing.
class OutlineBreath : public Component {
public:
	void OnEnable() override { Count(1); }
	void OnDisable() override { Count(-1); }
	// Beats in another colour.
	void Beat(const Color &beatColor, float speed);
	// Beats in another colour until EndAlarm.
	void BeginAlarm(const Color &alarmColor, float speed);
	void EndAlarm();

	static int ActiveCount() { return activeCount; }
	// Differs after any change of an outline.
	static int ChangeCount() { return changeCount; }

	// The outline's colour for models whose material sets none.
	Color color;
	float outlightBreathSpeed = 20;
	float breathMaxLight = 1;
	float breathMinLight = 0;
	float outLightStrengh = 0;

private:
	struct Pulse {
		Color color;
		float speed;
	};

	// What the alarm has replaced.
	std::optional<Pulse> calm;

	static void Count(int change)
	{
		activeCount += change;
		++changeCount;
	}

	static inline int activeCount = 0, changeCount = 0;
};

// Draws the glow round models with an OutlineBreath.
class OutlinePostEffectCmdBuffer : public PostEffectBase, public PostProcess {
public:
	void OnEnable() override;
	void OnDisable() override;
	void OnPicture(Obj<Texture> source, Obj<RenderTarget> target) override;
	bool HasWork() const override { return OutlineBreath::ActiveCount() > 0; }
	DrawOrder LastOrder() const override { return DrawOrder::BeginOf(upTo, order); }
	// Records the glowing models again. Call this after models have appeared or changed.
	void addOutLightFish();
	void setCommandBuffer(Obj<CommandBuffer> buffer, Ref<Node> target);

	static inline Ref<OutlinePostEffectCmdBuffer> _inst;
	Text outlineShader = "Custom/OutlineMask";
	float samplerScale = 1;
	int downSample = 4;
	// Models from this layer and order on cover the glow.
	SortingLayer upTo = TOP_LAYER;
	int order = 0;
	int iteration = 1;
	float outLineStrength = 3;
	Ref<Camera> Orthographic_Camera;
	Ref<Node> targetObject_Orthographic;

private:
	Obj<RenderTarget> renderTexture;
	Obj<CommandBuffer> commandBuffer_Orthographic;
	Obj<Material> outlineMaterial;
};
}

// Post-processing of a scene's camera. The effects stand beside the camera, and cost nothing while unused.
#pragma once

#include "client/rendering/Outlines.h"
#include "client/rendering/PostEffects.h"

namespace Rivu {
// An effect that lasts while a component of its class is active.
template <class Trigger> class EffectTrigger : public Component {
public:
	void OnEnable() override { ++activeCount; }
	void OnDisable() override { --activeCount; }
	static bool IsAnyActive() { return activeCount > 0; }

private:
	static inline int activeCount = 0;
};

// The bright parts of the scene glow.
class BloomTrigger : public EffectTrigger<BloomTrigger> {};

// Blurs the fish table for a moment.
class BlurTrigger : public EffectTrigger<BlurTrigger> {
public:
	void OnStart() override;

	float seconds = 1.4f;

private:
	void End() { SetEnabled(false); }
};

// Turns on the glow while there is a BloomTrigger, blurs the scene behind windows, and updates the outlines when one has changed.
// All of it is off in low graphics quality.
class SceneEffects : public Component {
public:
	void OnFrame() override;
	void OnLateFrame() override;
	void OnScreenSize();

	Ref<PostEffect::CameraBloom> bloom;
	Ref<PostEffect::CameraBlur> blur;
	Ref<OutlinePostEffectCmdBuffer> outline;
	// How strong the glow is.
	float bloomIntensity = 0.2f;
	// How wide the blur is.
	float blurWidth = 1.5f;

private:
	// For how long a window has covered the scene.
	float coveredSeconds = 0;
	// The ChangeCount of the outlines when they were recorded last.
	int knownChanges = 0;
};
}

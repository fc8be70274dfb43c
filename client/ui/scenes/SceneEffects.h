// Post-processing of a scene's camera. The effects stand beside the camera, and cost nothing while unused.
#pragma once

#include "client/rendering/Outlines.h"
#include "client/rendering/PostEffects.h"

namespace Rivu {
// The bright parts of the scene glow while a component of this class exists.
class BloomTrigger : public Component {
public:
	void OnEnable() override { ++count; }
	void OnDisable() override { --count; }
	static bool IsAnyActive() { return count > 0; }

private:
	static inline int count = 0;
};

// Blurs the fish table for a moment.
class BlurTrigger : public Component {
public:
	void OnEnable() override { ++count; }
	void OnDisable() override { --count; }
	void OnStart() override;
	static bool IsAnyActive() { return count > 0; }

	float seconds = 1.4f;

private:
	void End() { SetEnabled(false); }

	static inline int count = 0;
};

// Turns on the glow while there is a BloomTrigger, blurs the scene behind windows, and updates the outlines when their number changes.
// All of it is off in low graphics quality.
class SceneEffects : public Component {
public:
	void OnFrame() override;
	void OnScreenSize(Args);

	Ref<PostEffect::CameraBloom> bloom;
	Ref<PostEffect::CameraBlur> blur;
	Ref<OutlinePostEffectCmdBuffer> outline;
	// How strong the glow is.
	float bloomIntensity = 0.2f;
	// How wide the blur is.
	float blurWidth = 1.5f;

private:
	// How many outlines there were when they were recorded last.
	int outlineCount = 0;
};
}

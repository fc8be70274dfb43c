// What a scene's camera makes of its picture. All of it stands beside the camera, and costs nothing while it has nothing to do.
#pragma once

#include "Outlines.h"
#include "PostEffects.h"

namespace Rivu {
// While it is there, the bright places of the scene's picture shine.
class BloomTrigger : public Component {
public:
	void OnEnable() override { ++count; }
	void OnDisable() override { --count; }

	static inline int count = 0;
};

// Stands over a table that is blurred for a moment.
class BlurTrigger : public Component {
public:
	void OnEnable() override { ++count; }
	void OnDisable() override { --count; }
	void OnStart() override;

	static inline int count = 0;
	float seconds = 1.4f;

private:
	void End() { SetEnabled(false); }
};

// Lets the picture shine while there is a BloomTrigger, blurs it behind windows, and tells the outlines who has come and gone.
// Players who want it simple have none of that.
class SceneEffects : public Component {
public:
	void OnFrame() override;
	void OnScreenSize(Args);

	Ref<PostEffect::CameraBloom> bloom;
	Ref<PostEffect::CameraBlur> blur;
	Ref<OutlinePostEffectCmdBuffer> outline;
	float shine = 0.2f, haze = 1.5f;

private:
	int marked = 0;
};
}

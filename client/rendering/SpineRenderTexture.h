#pragma once

#include "engine/render/Camera.h"

namespace Rivu {
// Shows its camera's picture in a widget instead of on the screen.
class SpineRenderTexture : public Component {
public:
	void OnEnable() override;
	void OnFrame() override;
	void OnDisable() override;

	Ref<TexturePicture> rawImage;

private:
	Obj<RenderTarget> m_RT;
	Ref<Camera> m_Camera;
};
}

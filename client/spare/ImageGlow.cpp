/*
 * Puts a glow material on the picture and moves its light. RepeatGlow restarts the timer; OnFrame
 * stops moving once it passes glowTime.
 */
#include "ImageGlow.h"

#include "client/View.h"
#include "engine/render/Sprites.h"

namespace Rivu {
void ImageGlow::OnStart()
{
	Ref<Image> image = node->Get<Image>();
	if(!image)
		return;
	material = Material::ForShader("UI/Effect/LightBurst");
	image->material = material;
	material->SetTexture("_GlowTex", Sprites::AsTexture(glowImage));
	material->SetColor("_GlowColor", color);
	CallNowAndEvery(&ImageGlow::RepeatGlow, glowTime + intervalTime);
}

void ImageGlow::OnFrame()
{
	if(!material || timer > glowTime)
		return;
	timer += Time::StepTime();
	// Falls from 0.5 to about -0.5, passing 0 at half of glowTime.
	material->SetVector("_GlowUV", {0.5f - timer / glowTime, 0, 0, 0});
}

REFLECT(ImageGlow, Component) { FIELDS(glowImage, color, glowTime, intervalTime); }
}

/*
 * Small components that dress up pictures and animations: a glow that sweeps over an image, a
 * delayed start, a steady turn, fitting to the screen's shape and a skewed image. They work
 * independently of each other, each on its own node. Most set themselves up in OnStart or
 * OnEnable, and those that move go on in OnFrame.
 */
#include "PictureEffects.h"

#include "Painter.h"
#include "Particles.h"
#include "Screen.h"
#include "Skeleton.h"
#include "Sprites.h"
#include "View.h"

using namespace std;

namespace Rivu {
void ImageGlow::OnStart()
{
	Ref<Image> image = node->Get<Image>();
	if(!image)
		return;
	image->material = material = Material::ForShader("UI/Effect/LightBurst");
	material->SetTexture("_GlowTex", Sprites::AsTexture(glowImage));
	material->SetColor("_GlowColor", color);
	// The period covers the sweep and the pause after it: a glowTime of 1 and an intervalTime of 2
	// give 3.
	CallEvery(&ImageGlow::RepeatGlow, 0, glowTime + intervalTime);
}

void ImageGlow::OnFrame()
{
	// There is no material if the node has no Image, and after the sweep the glow rests.
	if(!material || timer > glowTime)
		return;
	timer += Time::FrameTime();
	alpha = timer / glowTime;
	// The offset runs from 0.5 to about -0.5, which carries the glow's centre from the left edge
	// to the right.
	material->SetVector("_GlowUV", {0.5f - alpha, 0, 0, 0});
}

void EffectDelay::OnEnable()
{
	// Show works on these, so they are collected before it is called.
	animators = node->GetAll<Animator>();
	particle = node->Get<ParticleSystem>();
	if(delayTime <= 0.001f)
		return;
	Show(false);
	CallIn(&EffectDelay::PlayAnim, delayTime);
}

void EffectDelay::Show(bool on)
{
	for(int i = 0; i < node->ChildCount(); ++i)
		node->Child(i)->SetActive(on);
	for(Ref<Animator> animator : animators)
		animator->SetEnabled(on);
	if(particle)
		on ? particle->Play() : particle->Pause();
}

void EffectRotate::OnFrame()
{
	if(!isPause && rotate != Vec3())
		node->Turn(rotate);
}

void UISpineAdapt::OnStart()
{
	Ref<Canvas> canvas = FindAny<Canvas>();
	Vec2 all = canvas->Size(), own = node->Size();
	// The larger factor wins, so that the node covers the canvas and may stick out. On a canvas of
	// 1280 by 640, a node of 960 by 640 grows by 1280 / 960 = 1.33 and is 853 high.
	float scale = all.x / all.y > own.x / own.y ? all.x / own.x : all.y / own.y;
	node->localScale = {scale, scale, 1};
}

void UISpineAdaptLoading::OnStart()
{
	Ref<Skeleton> skeleton = node->Get<Skeleton>();
	float ratio = Screen::Pixels().x / Screen::Pixels().y;
	// A screen of 16 to 9 has a ratio of 1.78 and gets the plain animation, one of 2 to 1 the
	// first, one of 4 to 3 the second.
	skeleton->Set(0, ratio > 1.8f ? "main_start_iPhoneX" : ratio < 1.7f ? "main_start_ipad" : "main_start", true);
	if(ratio < 1.7f) {
		// Only narrow screens are scaled, by their height against 640: a height of 960 gives 1.5.
		float scale = Screen::Units().y / 640;
		node->localScale = {scale, scale, 1};
	}
}

REFLECT(ImageGlow, Component) { FIELDS(glowImage, color, glowTime, intervalTime); }
REFLECT(EffectDelay, Component) { FIELDS(delayTime); }

REFLECT(EffectRotate, Component)
{
	FIELDS(rotate, isPause);
	METHODS(Pause, Resume);
}

REFLECT(AnimatorSetStateZero, StateBehaviour) {}
REFLECT(UISpineAdapt, Component) {}
REFLECT(UISpineAdaptLoading, Component) {}
}

namespace AppWidgets {
REFLECT(UILocalizeMeshText, UILocalizeStyledText) {}
}

Vec3 UISkewImage::GetOffsetVector(int i) const
{
	// Corners count from the left bottom by way of the top to the right bottom. Any index above 2
	// gives the right bottom.
	return i == 0 ? offsetLeftButtom : i == 1 ? offsetLeftTop : i == 2 ? offsetRightTop : offsetRightButtom;
}

void UISkewImage::OnMesh(vector<Corner> &corners)
{
	for(size_t i = 0; i < corners.size(); ++i) {
		corners[i].x += GetOffsetVector(int(i)).x;
		corners[i].y += GetOffsetVector(int(i)).y;
	}
}

REFLECT(UISkewImage, Image) { FIELDS(offsetLeftButtom, offsetRightButtom, offsetLeftTop, offsetRightTop); }
namespace AnimPreview {
REFLECT(AnimPreview, Component) {}
}
REFLECT(UIDebugRaycastOutline, Component) { FIELDS(ShowColor); }

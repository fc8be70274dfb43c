/*
 * Holds independent effects that share no state. Some set up their node once in OnStart, some move
 * it in OnFrame, and ButtonEffect answers touches by starting an action. UISkewImage works on the
 * mesh instead: OnMesh adds to each corner the offset that GetOffsetVector picks for its index.
 */
#include "PictureEffects.h"

#include "client/View.h"
#include "engine/anim/Particles.h"
#include "engine/core/Random.h"
#include "engine/render/Painter.h"
#include "engine/render/Sprites.h"

using namespace std;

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
	// The first run starts at once. With the defaults of 1 and 1, the light moves for one second
	// and rests for one.
	CallNowAndEvery(&ImageGlow::RepeatGlow, glowTime + intervalTime);
}

void ImageGlow::OnFrame()
{
	if(!material || timer > glowTime)
		return;
	timer += Time::StepTime();
	// The offset slides from 0.5 to about -0.5 during glowTime.
	material->SetVector("_GlowUV", {0.5f - timer / glowTime, 0, 0, 0});
}

void EffectRotate::OnFrame()
{
	// A rotation left at its default skips the call.
	if(!isPause && rotate != Vec3())
		node->Turn(rotate);
}

// Replaces only the z angle; x and y stay as they are.
void BulletRandomRotate::OnStart() { node->localEuler.z = float(Random::Range(0, 360)); }

void ButtonEffect::ScaleTo(float scale)
{
	constexpr float SCALE_SECONDS = 5 / 30.f;
	// The prefix is needed: a bare ScaleTo would name this method, not the function that makes the
	// action.
	RunAction(node, Rivu::ScaleTo(SCALE_SECONDS, scale));
}

void OutLightFishMaks::OnStart()
{
	Mask = Asset::LoadPrefab(nullptr, "effect", "LightFishMask");
	if(Mask)
		MaskMaterial = Mask->FindFirst<SpriteRenderer>(WITH_HIDDEN);
}

void OutLightFishMaks::CalculatePos()
{
	constexpr float MASK_DEPTH = 990;
	if(!Mask || !HammerBone)
		return;
	Vec3 bone = HammerBone->WorldPos();
	Mask->localPos = {bone.x, bone.y, MASK_DEPTH};
}

void OutLightFishMaks::FishDeadAnimator()
{
	constexpr float FADE_SECONDS = 1.5f;
	if(!Mask || !HammerBone)
		return;
	if(Ref<Animator> animator = Mask->Get<Animator>())
		animator->Play("Dark2Day");
	// Removes the mask after the delay even when it has no animator to play.
	Destroy(Mask, FADE_SECONDS);
}

REFLECT(ImageGlow, Component) { FIELDS(glowImage, color, glowTime, intervalTime); }

REFLECT(EffectRotate, Component)
{
	FIELDS(rotate, isPause);
	METHODS(Pause, Resume);
}

REFLECT(BulletRandomRotate, Component) {}
REFLECT(ButtonEffect, Component) {}

REFLECT(OutLightFishMaks, Component)
{
	FIELDS(HammerBone);
	METHODS(FishDeadAnimator);
}

REFLECT(AnimatorSetStateZero, StateBehaviour) {}
}

void UISkewImage::OnMesh(vector<Corner> &corners)
{
	for(size_t i = 0; i < corners.size(); ++i) {
		corners[i].x += GetOffsetVector(int(i)).x;
		corners[i].y += GetOffsetVector(int(i)).y;
	}
}

Vec3 UISkewImage::GetOffsetVector(int i) const
{
	// The indices run clockwise from the left bottom corner; every index above 2 takes the right
	// bottom offset.
	switch(i) {
		case 0: return offsetLeftButtom;
		case 1: return offsetLeftTop;
		case 2: return offsetRightTop;
		default: return offsetRightButtom;
	}
}

REFLECT(UISkewImage, Image) { FIELDS(offsetLeftButtom, offsetRightButtom, offsetLeftTop, offsetRightTop); }

/*
 * Loads a mask, moves it to the bone's x and y in each frame, and plays its closing animation when
 * the component is disabled.
 */
#include "OutLightFishMaks.h"

#include "client/View.h"
#include "engine/render/Painter.h"

namespace Rivu {
void OutLightFishMaks::OnStart()
{
	Mask = Asset::LoadPrefab(nullptr, "effect", "LightFishMask");
	// If loading fails, Mask stays empty and the later methods return early.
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
	Ref<Animator> animator = Mask ? Mask->Get<Animator>() : nullptr;
	if(!animator)
		return;
	animator->Play("Dark2Day");
	// Waits for the length of the clip, so the animation can finish.
	Destroy(Mask, animator->ClipLength("Dark2Day"));
}

REFLECT(OutLightFishMaks, Component)
{
	FIELDS(HammerBone);
	METHODS(FishDeadAnimator);
}
}

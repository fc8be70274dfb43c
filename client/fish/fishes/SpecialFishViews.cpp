/*
 * Gives single fish their own behaviour on arrival, in each frame, when frozen or hit, and when
 * caught. Init, OnFrame, Freeze, Unfreeze and OnBulletHit call the base class first and then add
 * to it. The OnCaught methods replace the base's reaction instead, except that FishView1402 passes
 * on to FishView1401.
 */
#include "SpecialFishViews.h"

#include "client/View.h"
#include "client/fish/table/Position.h"
#include "client/rendering/Outlines.h"

using namespace std;

namespace Rivu {
namespace {
	void SetState(Ref<Animator> animator, int state)
	{
		// Takes null, so a fish without this animator simply skips the step.
		if(animator)
			animator->SetInt("state", state);
	}
}

void FishView1401::OnBulletHit()
{
	FishView::OnBulletHit();
	if(weaponSmr)
		RunAction(weaponSmr, Flash());
}

void FishView1401::OnCaught(int)
{
	SetState(animatorBone, CAUGHT_STATE);
	SetState(dirllAni, CAUGHT_STATE);
	Audio::PlayEffect("boss_crab_death");
	FadeAfterCatch();
}

void FishView1402::OnCaught(int seatId)
{
	Show(sbombTran, false);
	Show(sbombEffectTran, true);
	FishView1401::OnCaught(seatId);
}

void FishView1409::OnCaught(int)
{
	SetSpeed(1);
	Audio::PlayEffect("boss_crab_death");
	FadeAfterCatch();
}

// The opening plate takes the fish's place.
void FishView1410::OnCaught(int) { Destroy(node); }

void FishViewWalker::Init(const FishWave &arrival)
{
	FishView::Init(arrival);
	// A fish that appears when its path has already begun starts at the matching part of the
	// cycle: 15 of 60 seconds give 0.25. A time before the start counts as 0, and a path without
	// duration is not divided by.
	if(animatorBone && waveTime > 0)
		animatorBone->Play(state, 0, float(max(SecondsOnPath(), 0.) / waveTime));
}

void FishView1508::Freeze()
{
	FishView::Freeze();
	if(effectAnimator)
		effectAnimator->speed = 0;
}

void FishView1508::Unfreeze()
{
	FishView::Unfreeze();
	if(effectAnimator)
		effectAnimator->speed = 1;
}

void FishView1509::OnFrame()
{
	constexpr float FAREWELL_SECONDS = 0.4f;
	FishView::OnFrame();
	const Ref<Node> fish = node->Parent();
	// He leaves as soon as his outer side reaches the edge: in a view 20 wide, with size 4 and
	// scale 1, that is at x = 8 or -8. hasLeft lets this happen once only.
	if(hasLeft || isInShow() || IsDying() || abs(fish->localPos.x) + size / 2 * fish->localScale.x < Position::SizeView().x / 2)
		return;
	hasLeft = true;
	RunAction(node, ScaleTo(FAREWELL_SECONDS, 0)->Ease(EaseType::BackIn));
}

void FishView1509::OnCaught(int)
{
	// The last shot may have met him while he left.
	if(hasLeft) {
		// The shrinking would otherwise go on, and he would be too small to see while his catch is
		// shown.
		StopAllActions(node);
		node->localScale = {1, 1, 1};
	}
	Audio::PlayEffect("golden_pig_talk");
	SetSpeed(1);
	SetState(animatorBone, CAUGHT_STATE);
	// He is gone in the flash in which his coins burst out. The glow does not fade with him.
	if(Ref<OutlineBreath> breath = node->Get<OutlineBreath>())
		breath->Beat({0, 0, 0, 0}, breath->outlightBreathSpeed);
	AlphaDisappare({.wait = 1.75f, .seconds = 0.1f});
}

void FishView1510::OnFrame()
{
	FishView::OnFrame();
	// With a waveTime of 60 and an exit of 5.67 seconds, the animation begins at 54.33.
	if(isExit || SecondsOnPath() < waveTime - double(exitAnimationTime))
		return;
	isExit = true;
	CrossFade(animatorBone, exitAnimationName, 0.1f);
}

void FishView1528::Init(const FishWave &arrival)
{
	FishView1525::Init(arrival);
	// Animations whose moment passed before the arrival count as begun and are not made up for: a
	// fish that arrives at second 10 starts with 1 and plays only the one at 23.09.
	animIndex = DueAnimations();
}

void FishView1528::OnFrame()
{
	FishView1525::OnFrame();
	// At most one begins per frame. If both fall due at once, the second follows in the next
	// frame.
	if(DueAnimations() > animIndex) {
		++animIndex;
		CrossFade(animatorBone, "special01", 0.5f);
	}
}

int FishView1528::DueAnimations() const
{
	constexpr double ANIMATIONS_AT_SECONDS[] = {5.31, 23.09};
	return int(ranges::count_if(ANIMATIONS_AT_SECONDS, [&](double moment) { return SecondsOnPath() > moment; }));
}

void FishView1801::OnCaught(int)
{
	if(animatorBone)
		animatorBone->Play("ani_baoxiang_explode");
	FadeAfterCatch();
}

// Run-time state such as isExit and animIndex is not listed. The base named here may be a more
// distant one: FishView1501 derives from FishViewWalker but names FishView.
REFLECT(FishView1401, FishView) { FIELDS(weaponSmr, dirllAni); }
REFLECT(FishView1402, FishView1401) { FIELDS(sbombTran, sbombEffectTran, sbombAni, sbombEffectAni); }
REFLECT(FishView1403, FishView1401) {}
REFLECT(FishView1409, FishView) { FIELDS(saoguang); }
REFLECT(FishView1410, FishView) {}
REFLECT(FishView1501, FishView) {}
REFLECT(FishView1502, FishView) {}
REFLECT(FishView1503, FishView) {}
REFLECT(FishView1505, FishView) { FIELDS(lightTran, rootTran); }
REFLECT(FishView1508, FishView) { FIELDS(effectAnimator); }
REFLECT(FishView1509, FishView) {}
REFLECT(FishView1510, FishView) { FIELDS(exitAnimationTime, exitAnimationName, fireEffectBone, hurtEffectGo); }
REFLECT(FishView1525, FishView) {}
REFLECT(FishView1526, FishView1525) {}
REFLECT(FishView1528, FishView1525) {}
REFLECT(FishView1801, FishView) {}
}

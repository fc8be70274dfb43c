/*
 * Gives single kinds of fish their own reactions to hits, freezing, death and the time on their
 * path, on top of what FishView does. Most deaths act on a catch alone: they start an animation or
 * a sound and fade the fish out. FishView1512 also keeps a level and a value, taken from the last
 * known ones at Init and then updated by events, and its looks follow from the level.
 */
#include "SpecialFishViews.h"

#include "DieReason.h"
#include "Numbers.h"
#include "Random.h"
#include "View.h"

using namespace std;

namespace Rivu {
namespace {
	void CrossFade(Ref<Animator> animator, const Text &state, float seconds)
	{
		// This helper and the next two skip an empty reference, so a model may lack the part.
		if(animator)
			animator->CrossFade(state, seconds);
	}

	void SetState(Ref<Animator> animator, int state)
	{
		if(animator)
			animator->SetInt("state", state);
	}

	void Show(Ref<Node> part, bool isShown)
	{
		if(part)
			part->SetActive(isShown);
	}
}

void FishView1401::OnBulletHit()
{
	FishView::OnBulletHit();
	if(weaponSmr)
		RunAction(weaponSmr, GAction::Flash());
}

void FishView1401::Die(int reason, int)
{
	// Any other reason ends here without effect.
	if(reason != DieReason::CATCH)
		return;
	SetState(animatorBone, 1);
	SetState(dirllAni, 1);
	Audio::PlayEffect("boss_crab_death");
	AlphaDisappare(0.5f, 2.4f);
}

void FishView1402::Die(int reason, int seatId)
{
	// The bomb gives way to its effect first; the rest of the death is that of FishView1401.
	if(reason == DieReason::CATCH) {
		Show(sbombTran, false);
		Show(sbombEffectTran, true);
	}
	FishView1401::Die(reason, seatId);
}

void FishView1409::Die(int reason, int)
{
	if(reason != DieReason::CATCH)
		return;
	SetSpeed(1);
	Audio::PlayEffect("boss_crab_death");
	AlphaDisappare(0.5f, 2.4f);
}

// The opening plate takes the fish's place.
void FishView1410::Die(int reason, int)
{
	if(reason == DieReason::CATCH)
		Destroy(node);
}

void FishViewWalker::Init(const FishWave &way)
{
	FishView::Init(way);
	// A fish that appears midway joins the cycle there: 5 seconds into a path of 20 it starts at
	// 0.25. Negative times count as 0, and a path without duration is left out to avoid dividing
	// by zero.
	if(animatorBone && waveTime > 0)
		animatorBone->Play(state, 0, float(max(SecondsOnPath(), 0.) / waveTime));
}

void FishView1508::Freeze()
{
	FishView::Freeze();
	// The base class does not know this second animator, so it is stopped here and started again
	// in Unfreeze.
	if(effectAnimator)
		effectAnimator->speed = 0;
}

void FishView1508::Unfreeze()
{
	FishView::Unfreeze();
	if(effectAnimator)
		effectAnimator->speed = 1;
}

void FishView1509::Die(int reason, int)
{
	if(reason != DieReason::CATCH)
		return;
	Audio::PlayEffect("golden_pig_talk");
	SetSpeed(1);
	SetState(animatorBone, 1);
	AlphaDisappare(0.5f, 2.4f);
}

void FishView1510::OnFrame()
{
	FishView::OnFrame();
	// With a path of 30 seconds and the default of 5.67, the exit begins at 24.33. `isExit` lets
	// it start only once.
	if(isExit || SecondsOnPath() < waveTime - double(exitAnimationTime))
		return;
	isExit = true;
	CrossFade(animatorBone, exitAnimationName, 0.1f);
}

void FishView1510::Die(int reason, int seatId)
{
	if(reason == DieReason::Run)
		RunAway();
	else if(reason == DieReason::CATCH)
		DieAudioEffect(seatId);
}

void FishView1512::Init(const FishWave &way)
{
	FishView::Init(way);
	// These have to be set before ShowLevel, which draws from them.
	level = knownLevel;
	value = knownValue;
	maxValue = knownMaxValue;
	ShowSmoke();
	ShowLevel();
}

void FishView1512::ShowSmoke()
{
	if(Ref<Node> smoke = Asset::LoadPrefab(node, "effect", "caishen_zhedang")) {
		smoke->localScale = smoke->localScale * 1.7f;
		Destroy(smoke, 2);
	}
}

void FishView1512::PlayStanding()
{
	isHurt = false;
	Show(hurtEffect, false);
	// The hurt state is cleared before this test, so a hit can start it again even when the pose
	// stays as it is.
	if(level < 1 || level > 4 || isInShow)
		return;
	// Level 3 swaps one node for the other. Level 4 brings the first back and adds `caishendaoGo`.
	Show(yuanbaoGo, level != 3);
	Show(yuruyiGo, level == 3);
	Show(caishendaoGo, level == 4);
	// The first state has no number: level 1 plays "Stand", level 3 "Stand3".
	Text state = level == 1 ? "Stand" : "Stand" + to_string(level);
	CrossFade(animatorBone, state, 0.2f);
	if(level == 4)
		CrossFade(caishendaoAnimator, state, 0.2f);
}

void FishView1512::ShowLevel()
{
	PlayStanding();
	for(int i = 0; i < bodyEffects.Size(); ++i)
		Show(bodyEffects.At(i), i == level - 1);
	// Levels count from 1 and the list from 0, so level 2 takes the second sprite. A level beyond
	// the list keeps the former picture.
	if(panelRenderer && level > 0 && level <= sprites.Size()) {
		panelRenderer->sprite = sprites.At(level - 1);
		panelRenderer->node->SetActive(true);
	}
	if(panelText)
		panelText->text = Numbers::Format(value);
}

void FishView1512::OnGodOfWealthUp(Args args)
{
	// In the fish book the god of wealth does not grow.
	if(!maxValue)
		return;
	int newLevel = args.At(0).As<int>();
	value = args.At(1).As<int>();
	maxValue = args.At(2).As<int>();
	if(panelText)
		panelText->text = Numbers::Format(value);
	// The number on the panel follows every update, but smoke, pose and picture change only when
	// the level rises.
	if(newLevel <= level)
		return;
	level = newLevel;
	ShowSmoke();
	ShowLevel();
}

void FishView1512::OnBulletHit()
{
	FishView::OnBulletHit();
	// About one hit in a hundred gets through. Further ones are ignored until PlayStanding clears
	// `isHurt`, after 1.05 seconds or at a new level.
	if(isHurt || Random::Range(0.f, 1.f) >= 0.01f)
		return;
	isHurt = true;
	CrossFade(animatorBone, "Binsi", 0.2f);
	Show(hurtEffect, true);
	CallIn(&FishView1512::PlayStanding, 1.05f);
}

void FishView1512::Die(int reason, int seatId)
{
	if(reason == DieReason::Run)
		RunAway();
	else if(reason == DieReason::CATCH)
		DieAudioEffect(seatId);
}

int FishView1525::PassedMoments() const
{
	// At 25 seconds, the moments 5.31 and 23.09 give 2.
	return int(ranges::count_if(moments, [&](double moment) { return SecondsOnPath() > moment; }));
}

void FishView1525::Init(const FishWave &way)
{
	FishView::Init(way);
	// Moments that passed before the fish appeared count as played, so it does not make up for
	// them.
	animIndex = PassedMoments();
}

void FishView1528::OnFrame()
{
	FishView::OnFrame();
	if(PassedMoments() > animIndex) {
		// Counting up by one, not to the full number, gives each passed moment its own start, in
		// successive frames if need be.
		++animIndex;
		CrossFade(animatorBone, "special01", 0.5f);
	}
}

void FishView1801::Die(int reason, int)
{
	if(reason != DieReason::CATCH)
		return;
	if(animatorBone)
		animatorBone->Play("ani_baoxiang_explode");
	AlphaDisappare(0.5f, 2.4f);
}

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

REFLECT(FishView1512, FishView)
{
	FIELDS(yuanbaoGo, yuruyiGo, caishendaoGo, hurtEffect, bodyEffects, caishendaoAnimator, panelRenderer, sprites, panelText);
	ON_EVENT("god_of_wealth_up", OnGodOfWealthUp);
}

REFLECT(FishView1525, FishView) {}
REFLECT(FishView1526, FishView1525) {}
REFLECT(FishView1528, FishView1525) {}
REFLECT(FishView1801, FishView) {}
}

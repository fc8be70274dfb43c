/*
 * Shows a fish whose look follows the level of its bag. Init reads the bag, and later
 * GodOfWealthGrown events replace it; a new level brings smoke, another body effect, panel and
 * held item. Hits now and then start a short hurt pose, which PlayStanding ends.
 */
#include "FishView1512.h"

#include "client/View.h"
#include "client/core/Numbers.h"
#include "engine/core/Random.h"

using namespace std;

namespace Rivu {
namespace {
	// On this level the god of wealth holds a sceptre.
	constexpr int SCEPTRE_LEVEL = 3;
	// On this level, the last one, he holds a knife.
	constexpr int KNIFE_LEVEL = 4;
}

void FishView1512::Init(const FishWave &arrival)
{
	FishView::Init(arrival);
	bag = GodOfWealth::bag();
	ShowSmoke();
	ShowLevel();
}

void FishView1512::OnBulletHit()
{
	constexpr float HURT_CHANCE = 0.01f;
	constexpr float HURT_SECONDS = 1.05f;
	FishView::OnBulletHit();
	const bool isHurt = IsPending(&FishView1512::PlayStanding);
	// A hit during the hurt pose does not prolong it; otherwise about one in 100 starts it.
	if(isHurt || Random::Range(0.f, 1.f) >= HURT_CHANCE)
		return;
	CrossFade(animatorBone, "Binsi", 0.2f);
	Show(hurtEffect, true);
	CallIn(&FishView1512::PlayStanding, HURT_SECONDS);
}

void FishView1512::OnGodOfWealthUp(const GodOfWealthGrown &grown)
{
	// In the fish book the god of wealth does not grow.
	if(!bag.maxValue)
		return;

	const int lastLevel = bag.level;
	bag = grown;
	// The level never falls: at 3, an event with level 2 still updates the sums but leaves 3.
	bag.level = max(bag.level, lastLevel);
	if(panelText)
		panelText->text = Numbers::Format(bag.value);
	if(bag.level == lastLevel)
		return;
	ShowSmoke();
	ShowLevel();
}

void FishView1512::ShowSmoke()
{
	constexpr float SMOKE_SECONDS = 2;
	if(Ref<Node> smoke = Asset::LoadPrefab(node, "effect", "caishen_zhedang")) {
		smoke->localScale = smoke->localScale * 1.7f;
		Destroy(smoke, SMOKE_SECONDS);
	}
}

void FishView1512::ShowLevel()
{
	PlayStanding();
	// Levels count from 1, the list from 0: level 3 shows entry 2 and hides the others.
	for(int i = 0; i < bodyEffects.Size(); ++i)
		Show(bodyEffects.At(i), i == bag.level - 1);
	if(panelRenderer && bag.level > 0 && bag.level <= sprites.Size()) {
		panelRenderer->sprite = sprites.At(bag.level - 1);
		panelRenderer->node->SetActive(true);
	}
	if(panelText)
		panelText->text = Numbers::Format(bag.value);
}

void FishView1512::PlayStanding()
{
	// Stands before the check, so that the effect ends even during a show.
	Show(hurtEffect, false);
	if(bag.level < 1 || bag.level > KNIFE_LEVEL || isInShow())
		return;
	Show(yuanbaoGo, bag.level != SCEPTRE_LEVEL);
	Show(yuruyiGo, bag.level == SCEPTRE_LEVEL);
	Show(caishendaoGo, bag.level == KNIFE_LEVEL);
	// Level 1 plays "Stand", level 3 "Stand3".
	Text state = bag.level == 1 ? "Stand" : "Stand" + to_string(bag.level);
	CrossFade(animatorBone, state, 0.2f);
	if(bag.level == KNIFE_LEVEL)
		CrossFade(caishendaoAnimator, state, 0.2f);
}

REFLECT(FishView1512, FishView)
{
	FIELDS(yuanbaoGo, yuruyiGo, caishendaoGo, hurtEffect, bodyEffects, caishendaoAnimator, panelRenderer, sprites, panelText);
	HEARS(GodOfWealthGrown, OnGodOfWealthUp);
}
}

/*
 * Darkens the table and its water around boss 1505 and lifts the dark when the fish goes or the
 * effect is disabled. Init lays the mask over the table and adds DarkWater to the background; both
 * follow the same two targets on the fish. The mask's alpha drives the water too, so one fade
 * moves both. DarkWater saves the water's material when created and puts it back when destroyed,
 * so at most one may sit on the water at a time.
 */
#include "AnglerShow.h"

#include "client/View.h"
#include "client/fish/effects/GameEffectCounter.h"
#include "client/fish/fishes/GameView.h"
#include "client/fish/fishes/SpecialFishViews.h"
#include "engine/ui/Renderer.h"

using namespace std;

namespace Rivu {
void DarkWater::OnCreate()
{
	Ref<Renderer> water = node->Get<Renderer>();
	plainMaterial = water->material;
	water->material = Material::ForShader("Table/Background");
}

void DarkWater::OnLateFrame()
{
	FishMask::OnLateFrame();
	// Read anew in each late frame, so the water follows every fade of the shade.
	if(Ref<Renderer> water = node->Get<Renderer>(); water && shade && !water->Materials().empty())
		water->Materials().front()->SetFloat("_BossMaskOn", shade->alpha);
}

void DarkWater::OnDestroy()
{
	Ref<Renderer> water = node->Get<Renderer>();
	if(!water)
		return;
	water->material = plainMaterial;
	// Drops the copy to which the mask has written.
	water->SetSharedMaterials({});
}

void GameEffectFish1505::OnDisable()
{
	UnInitBackground();
	GameEffectBossBase::OnDisable();
}

void GameEffectFish1505::OnEventFishDie(const FishGone &fish)
{
	constexpr float FADE_SECONDS = 1;
	if(fish.fishId != fishId())
		return;
	RemoveDarkMask();
	// An uncaught fish has no show to wait for; the ending gets the same one second that the mask
	// takes to fade.
	if(!IsCaught())
		EndWithoutShow(FADE_SECONDS);
}

void GameEffectFish1505::Init()
{
	GameEffectBossBase::Init();
	InitDarkMask();
}

void GameEffectFish1505::_ModelEffect()
{
	GameEffectBossBase::_ModelEffect();
	PlayCarrier("play");
	PlaySound("event:/Rivu/Boss/Boss_1505_Bonus");
}

void GameEffectFish1505::_ExplodeEffect()
{
	GameEffectBossBase::_ExplodeEffect();
	Shake({.seconds = 1.5f, .strength = 0.2f});
	// The counter stays until the last round has exploded.
	if(roundCounter() == round())
		DismissCounter();
}

void GameEffectFish1505::InitDarkMask()
{
	constexpr float ENTERED_AT_SECONDS = 5, LIFT_SECONDS = 4;
	constexpr float ALPHA_AFTER_ENTRANCE = 0.67f;
	auto *fish = dynamic_cast<FishView1505 *>(GameView::GetFishByFishId(fishId()).Get());
	if(!fish)
		return;
	maskGo = Darken("effect_ygdly_mask");
	fishMask = maskGo ? maskGo->FindFirst<FishMask>() : nullptr;
	if(!fishMask)
		return;

	fishMask->target1 = fish->rootTran;
	fishMask->target2 = fish->lightTran;
	FadeIn(maskGo);
	// The fish may die within these five seconds; RemoveDarkMask has then cleared maskGo, and the
	// check skips the fade.
	After(ENTERED_AT_SECONDS, [this] {
		if(maskGo)
			RunAction(maskGo, CanvasGroupAlphaFadeTo(LIFT_SECONDS, ALPHA_AFTER_ENTRANCE));
	});
	// Has to come after the targets are set: InitBackground copies them from fishMask and takes
	// the shade from maskGo.
	InitBackground();
}

void GameEffectFish1505::RemoveDarkMask()
{
	if(!maskGo)
		return;
	Obj<GAction> fade = CanvasGroupAlphaFadeTo(1, 0);
	Obj<GAction> restore = CallFunc(this, &GameEffectFish1505::UnInitBackground);
	StopAllActions(maskGo);
	// maskGo is cleared at once, so a second call does nothing. The water is restored only after
	// the fade, because until then it still follows the shade's alpha.
	RunAction(exchange(maskGo, nullptr), Sequence({fade, restore, RemoveSelf()}));
}

void GameEffectFish1505::InitBackground()
{
	Ref<Node> water = FindByTag("Background");
	if(!water || !water->Get<Renderer>())
		return;
	// The angler of the last table may not have gone yet.
	if(Ref<DarkWater> last = water->Get<DarkWater>())
		DestroyNow(last);
	// Any earlier DarkWater must be gone by now, or the new one would save the dark material as
	// the plain one.
	fishMaskBg = water->Add<DarkWater>();
	fishMaskBg->target1 = fishMask->target1;
	fishMaskBg->target2 = fishMask->target2;
	fishMaskBg->shade = maskGo->Get<CanvasGroup>();
}

void GameEffectFish1505::UnInitBackground()
{
	if(fishMaskBg)
		DestroyNow(fishMaskBg);
}

REFLECT(DarkWater, FishMask) {}
REFLECT(GameEffectFish1505, GameEffectBossBase) {}
}

/*
 * Plays the show of a caught crab: the fish goes to the stage, a storm with five blows follows,
 * and the hits are reported. The total comes back as the hammer_burst event, which leads to
 * ShowWin and frees the payout and the stage. The steps are chained by CallIn, so their delays set
 * the order.
 */
#include "GameEffectHammer.h"

#include "FishTables.h"
#include "SpecialFishViews.h"
#include "TableEvents.h"
#include "View.h"

namespace Rivu {
namespace {
	constexpr float MAX_SECONDS = 22;
	constexpr float CRAB_SCALE = 2;
}

void GameEffectHammer::Init(int seatId, int fishId, int kind)
{
	Begin(seatId, Config::fishes.Get(kind, &Config::Fish::weapon));
	fishResId = kind;
	TakePlace();
	ShowTitle("hammer_panel");
	if(titlePanel && !IsInBubble())
		titlePanel->localPos = TakePanelPlace();
	if(Ref<FishNode> crab = TakeFish(fishId)) {
		if(IsInBubble())
			FitToStage(crab->node);
		RunAction(crab->node, ToStage(2, {}, CRAB_SCALE));
	}
	CallIn(&GameEffectHammer::BeginStorm, 3);
}

void GameEffectHammer::BeginStorm()
{
	// Asks again every half second until its turn comes; until then neither the blows nor the time
	// limit start.
	if(!IsFirstWaiting())
		return CallIn(&GameEffectHammer::BeginStorm, 0.5f);

	isBegun = true;
	// The blows fall 1.1 seconds apart, and the report follows 1.05 seconds after the last one.
	for(float blow : {0.65f, 1.75f, 2.85f, 3.95f, 5.05f})
		CallIn(&GameEffectHammer::Strike, blow);
	CallIn(&GameEffectHammer::ReportBurst, 6.1f);
	// Ends the show even if no burst message comes back.
	Destroy(node, MAX_SECONDS);

	Ref<Node> storm = Load("effect_shandian");
	if(storm)
		FitToStage(storm);
	// The storm darkens neither the crab nor the title, and the hammer falls in front of the crab.
	if(caughtFish) {
		if(storm)
			caughtFish->node->SetParent(storm->Find("thrower"));
		HideOwnHammer();
	}
	RaiseTitle();
	PlaySound("boss_1403");
}

// The crab has thrown its hammer into the storm, where it appears much larger.
void GameEffectHammer::HideOwnHammer()
{
	constexpr float SECONDS = 0.15f;
	// A fish with another view, or without this part, stays as it is.
	if(Ref<FishView1401> crab{dynamic_cast<FishView1401 *>(caughtFish->view.Get())}; crab && crab->weaponSmr)
		RunAction(crab->weaponSmr, ScaleTo(SECONDS, 0, 0, 1));
}

void GameEffectHammer::Strike() { Shake({.seconds = 0.7f, .strength = 0.12f}); }

void GameEffectHammer::ReportBurst()
{
	ShakeStrongly();
	if(ReportsHits())
		NetSender::DrammerFire(FishesAround({}, 6, 1), skillId, seatId);
}

void GameEffectHammer::OnEventHammerFire(Args args)
{
	auto burst = ReadArgs<WeaponBurst>(args);
	// Drops a burst for another seat, one that comes before the storm, and one after the total is
	// known, which would start ShowWin again.
	if(burst.seatId != seatId || !isBegun || isTotalKnown)
		return;
	ShowTotal(burst.gain, burst.evtId);
	CallIn(&GameEffectHammer::ShowWin, 1.5f);
	Destroy(node, 7);
}

void GameEffectHammer::ShowWin()
{
	ShowWheel("gold_hammer_turntable");
	ReleaseGain();
	// The crab has paid: the stage is free.
	ReleaseStage();
	if(caughtFish)
		RunAction(caughtFish->node, Sequence({ScaleTo(0.4f, 0, 0, 1), GAction::RemoveSelf()}));
}

REFLECT(GameEffectHammer, WeaponShow) { ON_EVENT("hammer_burst", OnEventHammerFire); }
}

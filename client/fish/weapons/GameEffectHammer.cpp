#include "GameEffectHammer.h"

#include "client/View.h"
#include "client/fish/fishes/GameView.h"
#include "client/fish/fishes/SpecialFishViews.h"
#include "client/fish/places/TableStage.h"

using namespace std;

namespace Rivu {
namespace {
	constexpr float MAX_SECONDS = 22;
	// From when the hammer rises until it strikes.
	constexpr float SWING_SECONDS = 0.4f;
	constexpr float CRAB_SCALE = 2.9f;
	// Over the sum.
	constexpr Vec2 CRAB_PLACE{30, 58};
	// In the middle of a bubble, which it fills.
	constexpr Vec2 BUBBLE_PLACE{0, 90};
}

void GameEffectHammer::Init(const WeaponFish &caught)
{
	BeginFor(caught);
	Run(&GameEffectHammer::Play);
}

Routine GameEffectHammer::Play()
{
	co_await AwaitTurn(fishId());
	EnterStageOrBubble();
	KeepFishInSight();
	ShowTitle("hammer_panel");
	if(titlePanel && !IsInBubble())
		titlePanel->localPos = ReservePanelPlace();

	if(Ref<FishNode> crab = TakeOverFish(fishId())) {
		if(IsInBubble())
			FitToStage(crab->node);
		// A bubble comes with its crab, as nothing can be seen outside of it.
		RunAction(crab->node, IsInBubble() ? MoveToStage(0, BUBBLE_PLACE, CRAB_SCALE) : MoveToStage(2, CRAB_PLACE, CRAB_SCALE));
	}
	light = IsInBubble() ? nullptr : Load("hammer_light", CRAB_PLACE);
	if(light) {
		light->SetSiblingIndex(1);
		// The hammer reaches up to where neighbours' cannons are.
		TableStage::BeginScene(light);
	}
	RaiseTitle();
	co_await BeginStorm();
}

void GameEffectHammer::OnEventHammerFire(const HammerBurst &burst)
{
	constexpr float WIN_AFTER_SECONDS = 1.5f;
	if(burst.seatId != seatId() || !HasTurn())
		return;
	ShowTotal({.coins = burst.gain, .holdId = burst.holdId});
	CallIn(&GameEffectHammer::ShowWin, WIN_AFTER_SECONDS);
}

Routine GameEffectHammer::BeginStorm()
{
	constexpr float ARRIVAL_SECONDS = 3, STORM_RADIUS = 10;
	// Before each blow of the hammer in the storm's picture.
	constexpr float PAUSES[] = {0.65f, 1.1f, 1.1f, 1.1f, 1.1f, 1};
	co_await Seconds(ARRIVAL_SECONDS);
	co_await Until([this] { return TakeTurn(); });

	AwaitTotal(MAX_SECONDS);
	ShowStorm();
	for(float pause : PAUSES) {
		co_await Seconds(pause - SWING_SECONDS);
		SwingHammer();
		co_await Seconds(SWING_SECONDS);
		Shake({.seconds = 0.7f, .strength = 0.12f});
		if(IsOwn())
			GameView::StrikeFishes({}, STORM_RADIUS);
	}
	ReportBurst();
}

void GameEffectHammer::ShowStorm()
{
	Ref<Node> storm = Load("effect_shandian");
	if(storm)
		FitToStage(storm);
	RaiseTitle();
	// The storm darkens neither the title nor the crab, before whom nothing shines.
	if(caughtFish && !IsInBubble())
		caughtFish->node->ToLast();
	else if(caughtFish && storm)
		caughtFish->node->SetParent(storm->Find("thrower"));
	PlaySound("boss_1403");
}

// The crab lifts its hammer and strikes: the storm answers.
void GameEffectHammer::SwingHammer()
{
	constexpr float RESTING = 20, LIFTED = 5, STRUCK = 75;
	FishView1401 *crab = caughtFish ? dynamic_cast<FishView1401 *>(caughtFish->view.Get()) : nullptr;
	if(crab && crab->weaponSmr) {
		RunAction(crab->weaponSmr,
			Sequence({RotateTo(SWING_SECONDS * 0.75f, LIFTED), RotateTo(SWING_SECONDS * 0.25f, STRUCK), DelayTime(0.25f),
				RotateTo(0.2f, RESTING)}));
	}
}

void GameEffectHammer::ReportBurst()
{
	ShakeStrongly();
	if(ReportsHits())
		NetSender::DrammerFire(FishesIn({.radius = 6, .interval = 1}), skillId, seatId());
}

void GameEffectHammer::ShowWin()
{
	ShowWheel("gold_hammer_turntable");
	ReleaseGain();
	// A neighbour's bubble stays with its sum.
	if(!IsOwn())
		return;
	// The crab has paid: the stage is free.
	LeaveStage();
	if(light)
		FadeAndRemove(exchange(light, nullptr), {.seconds = 0.4f});
	if(caughtFish)
		RunAction(caughtFish->node, Sequence({ScaleTo(0.4f, 0), RemoveSelf()}));
}

REFLECT(GameEffectHammer, WeaponShow) { HEARS(HammerBurst, OnEventHammerFire); }
}

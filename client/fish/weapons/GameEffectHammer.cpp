#include "GameEffectHammer.h"

#include "client/View.h"
#include "client/fish/fishes/SpecialFishViews.h"

using namespace std;

namespace Rivu {
namespace {
	constexpr float MAX_SECONDS = 22;
	constexpr float CRAB_SCALE = 3.4f;
	// In the middle of a bubble, which it fills.
	constexpr Vec2 BUBBLE_PLACE{0, 90};
	constexpr float BUBBLE_CRAB_SCALE = 3;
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
	ShowTitle("hammer_panel");
	if(titlePanel && !IsInBubble())
		titlePanel->localPos = ReservePanelPlace();

	if(Ref<FishNode> crab = TakeOverFish(fishId())) {
		if(IsInBubble())
			FitToStage(crab->node);
		// A bubble comes with its crab, as nothing can be seen outside of it.
		RunAction(crab->node, IsInBubble() ? MoveToStage(0, BUBBLE_PLACE, BUBBLE_CRAB_SCALE) : MoveToStage(2, {}, CRAB_SCALE));
	}
	light = IsInBubble() ? nullptr : Load("hammer_light");
	if(light)
		light->SetSiblingIndex(1);
	RaiseTitle();
	co_await BeginStorm();
}

void GameEffectHammer::OnEventHammerFire(const HammerBurst &burst)
{
	constexpr float WIN_AFTER_SECONDS = 1.5f, END_AFTER_SECONDS = 7;
	if(burst.seatId != seatId() || !HasTurn())
		return;
	ShowTotal({.coins = burst.gain, .holdId = burst.holdId});
	CallIn(&GameEffectHammer::ShowWin, WIN_AFTER_SECONDS);
	EndIn(END_AFTER_SECONDS);
}

Routine GameEffectHammer::BeginStorm()
{
	constexpr float ARRIVAL_SECONDS = 3, LAST_BLOW_SECONDS = 1, BURST_SECONDS = 0.05f;
	// Before each blow of the hammer in the storm's picture.
	constexpr float PAUSES[] = {0.65f, 1.1f, 1.1f, 1.1f, 1.1f};
	co_await Seconds(ARRIVAL_SECONDS);
	co_await Until([this] { return TakeTurn(); });

	AwaitTotal(MAX_SECONDS);
	ShowStorm();
	for(float pause : PAUSES) {
		co_await Seconds(pause);
		Shake({.seconds = 0.7f, .strength = 0.12f});
	}
	co_await Seconds(LAST_BLOW_SECONDS);
	SquashCrab();
	co_await Seconds(BURST_SECONDS);
	ReportBurst();
}

void GameEffectHammer::ShowStorm()
{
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
	constexpr float SHRINK_SECONDS = 0.15f;
	if(Ref<FishView1401> crab{dynamic_cast<FishView1401 *>(caughtFish->view.Get())}; crab && crab->weaponSmr)
		RunAction(crab->weaponSmr, ScaleTo(SHRINK_SECONDS, 0));
}

// The last blow hits the crab itself. It stays flat on the ground until the hammer rises.
void GameEffectHammer::SquashCrab()
{
	constexpr float FALL_SECONDS = 0.05f, FLAT_SECONDS = 1, HURT_SECONDS = 6;
	constexpr Vec2 FLAT{1.35f, 0.6f};
	if(!caughtFish)
		return;
	const Vec3 size = caughtFish->node->localScale;
	const Vec2 down{0, (FLAT.y - 1) / 2 * size.y * caughtFish->view->size};
	caughtFish->view->OnStruck(HURT_SECONDS);
	RunAction(caughtFish->node,
		Sequence({Spawn({ScaleTo(FALL_SECONDS, size.x * FLAT.x, size.y * FLAT.y, 1), MoveBy(FALL_SECONDS, down)}), DelayTime(FLAT_SECONDS),
			Spawn({ScaleTo(0.12f, size.x * 0.9f, size.y * 1.1f, 1), MoveBy(0.12f, down * -1)}), ScaleTo(0.1f, size.x, size.y, 1)}));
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

#include "GameEffectHammer.h"

#include "client/View.h"
#include "client/fish/fishes/GameView.h"
#include "client/fish/fishes/SpecialFishViews.h"
#include "client/fish/places/TableStage.h"
#include "client/fish/places/WinPanelPlaces.h"
#include "client/fish/table/Position.h"
#include "client/tables/FishTables.h"

using namespace std;

namespace Rivu {
namespace {
	constexpr float MAX_SECONDS = 22;
	// From when the hammer rises until it strikes.
	constexpr float SWING_SECONDS = 0.4f;
	constexpr float CRAB_SCALE = 2.4f;
	// Over the sum. Its raised hammer fits on the screen.
	constexpr Vec2 CRAB_PLACE{25, 34};
	// With the hammer.
	constexpr Vec2 HERO_SIZE{430, 350};
	// In the middle of a bubble, which it fills.
	constexpr Vec2 BUBBLE_PLACE{0, 90};
	// Where lightning strikes if there is nobody, at the right.
	constexpr Vec2 GROUND{300, -110};

	// What lightning strikes at that side of the crab: the most valuable fish in the open, or else the ground.
	Vec2 StrikePlace(float side)
	{
		constexpr float BESIDE_CRAB = 230, BELOW_CLOUDS = 170;
		const Vec2 half = Position::SizeUI() * 0.5f - Vec2{90, 130};
		Vec2 place = GROUND * Vec2{side, 1};
		int64_t best = 0;
		for(const Ref<FishNode> &fish : GameView::GetFishesInScreen()) {
			const Vec2 at = Position::View2UI(Position::ConvertPtView(fish->GetAnchor()));
			const bool isInTheOpen = at.x * side > BESIDE_CRAB && at.x * side < half.x && at.y > -half.y && at.y < BELOW_CLOUDS;
			const int64_t score = Config::fishes.Get(fish->fishResId(), &Config::Fish::score);
			if(isInTheOpen && !fish->view->IsHidden() && score > best) {
				best = score;
				place = at;
			}
		}
		return place;
	}
}

void GameEffectHammer::Init(const WeaponFish &caught)
{
	BeginFor(caught);
	Run(&GameEffectHammer::Play);
}

Routine GameEffectHammer::Play()
{
	co_await AwaitTurn(fishId());
	// A neighbour's crab stays where it was caught, until its bubble comes with the storm.
	if(!IsOwn()) {
		LayInWater(TakeOverFish(fishId()) ? caughtFish->node : nullptr);
		co_await AwaitStorm();
	}
	EnterStageOrBubble();
	KeepFishInSight();
	ShowTitle("hammer_panel");
	// The bubble tells whose crab that is.
	if(!IsOwn())
		ShowTitleLater();
	if(titlePanel && !IsInBubble())
		titlePanel->localPos = ReservePanelPlace();

	if(Ref<FishNode> crab = TakeOverFish(fishId())) {
		if(IsInBubble())
			FitToStage(crab->node);
		// A bubble comes with its crab, as nothing can be seen outside of it. It has shrunk with the show.
		RunAction(crab->node,
			IsInBubble() ? MoveToStage(0, BUBBLE_PLACE, CRAB_SCALE / node->localScale.x) : MoveToStage(2, CRAB_PLACE, CRAB_SCALE));
	}
	light = IsInBubble() ? nullptr : Load("hammer_light", CRAB_PLACE);
	if(light) {
		light->SetSiblingIndex(1);
		// The hammer reaches up to where neighbours' cannons are.
		TableStage::BeginScene(light);
		GameView::HideBelow(light, HERO_SIZE, caughtFish ? caughtFish->view->sprite : Text());
	}
	RaiseTitle();
	if(IsOwn())
		co_await AwaitStorm();
	co_await BeginStorm();
}

// A neighbour's crab that waits would lie on another's win.
bool GameEffectHammer::IsWaterHidden() const
{
	constexpr Vec2 WITH_HAMMER{170, 160};
	const bool isWaiting = !IsOwn() && !IsInBubble() && caughtFish;
	auto isBelowCrab = [&](const TableSpot &panel) {
		const bool isWin = panel.owner->Get<TableShow>() || panel.owner->Get<SeatPrize>();
		return isWin && panel.owner != node && panel.CoveredArea(caughtFish->node->localPos.Flat(), WITH_HAMMER) > 0;
	};
	return WeaponShow::IsWaterHidden() || (isWaiting && ranges::any_of(WinPanelPlaces::Shown(), isBelowCrab));
}

Routine GameEffectHammer::AwaitStorm()
{
	constexpr float ARRIVAL_SECONDS = 3;
	co_await Seconds(ARRIVAL_SECONDS);
	co_await Until([this] { return TakeTurn(); });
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
	// Before each blow of the hammer in the storm's picture.
	constexpr float PAUSES[] = {0.65f, 1.1f, 1.1f, 1.1f, 1.1f, 1};
	AwaitTotal(MAX_SECONDS);
	ShowStorm();
	float side = -1;
	for(float pause : PAUSES) {
		co_await Seconds(pause - SWING_SECONDS);
		SwingHammer(side);
		co_await Seconds(SWING_SECONDS);
		Shake({.seconds = 0.7f, .strength = 0.12f});
		DropLightning(side);
		side = -side;
	}
	ReportBurst();
}

void GameEffectHammer::ShowStorm()
{
	storm = Load("effect_shandian");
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

void GameEffectHammer::SwingHammer(float side)
{
	// Degrees of the hammer at rest, lifted and after the blow, and how far the crab leans.
	constexpr float RESTING = 20, LIFTED = -20, STRUCK = 95, LEANING = 14;
	constexpr float LIFT_SECONDS = SWING_SECONDS * 0.75f, FALL_SECONDS = SWING_SECONDS * 0.25f;
	constexpr float HOLD_SECONDS = 0.4f, BACK_SECONDS = 0.25f;
	FishView1401 *crab = caughtFish ? dynamic_cast<FishView1401 *>(caughtFish->view.Get()) : nullptr;
	if(!crab || !crab->weaponSmr)
		return;
	auto swing = [](float lifted, float struck, float rest) {
		return Sequence({RotateTo(LIFT_SECONDS, lifted), RotateTo(FALL_SECONDS, struck), DelayTime(HOLD_SECONDS),
			RotateTo(BACK_SECONDS, rest)});
	};
	// It holds the hammer at the side that it strikes, and turns round at once: it is never thin.
	caughtFish->node->localScale.x = -side * caughtFish->node->localScale.y;
	RunAction(caughtFish->node, swing(side * LEANING, -side * LEANING, 0));
	RunAction(crab->weaponSmr, swing(LIFTED, STRUCK, RESTING));
}

void GameEffectHammer::DropLightning(float side)
{
	constexpr float SECONDS = 1.1f, RADIUS = 1.6f;
	Ref<Node> bolt = storm ? Asset::LoadPrefab(storm->Find("bolts"), "effect", "hammer_bolt") : nullptr;
	if(!bolt)
		return;
	Destroy(bolt, SECONDS);
	if(IsInBubble()) {
		// There is no sea to light up.
		bolt->Find("sky")->SetActive(false);
		bolt->localPos = GROUND * Vec2{side, 1};
		return;
	}
	bolt->localPos = StrikePlace(side);
	GameView::StrikeFishes(Position::UI2View(bolt->localPos.Flat()), RADIUS);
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

#include "GameEffectRuLaiShenZhang.h"

#include "client/View.h"
#include "client/core/SkillId.h"
#include "client/fish/effects/GameEffectFakeCoin.h"
#include "client/fish/effects/TableDimmer.h"
#include "client/fish/fishes/AreaCatch.h"
#include "client/fish/fishes/GameView.h"
#include "client/fish/fishes/SpecialFishViews.h"
#include "client/fish/places/ShowEntry.h"
#include "client/fish/places/TableStage.h"
#include "client/fish/places/WinPanelPlaces.h"
#include "client/ui/widgets/CountUpLabel.h"

using namespace std;

namespace Rivu {
namespace {
	constexpr int MAX_STRIKES = 5;
	// The fish grows in the middle first.
	constexpr float GROWTH_SECONDS = 4.8f;
	constexpr float CHARGE_SECONDS = 1.1f;
	constexpr Vec2 OVER_SUM{0, 100};
	// Its place in a small bubble, which it fills.
	constexpr Vec2 BUBBLE_PLACE{0, 90};
	constexpr float BUBBLE_SCALE = 220;
	constexpr Vec2 HAND_IN_BUBBLE{0, -70};
	constexpr float HAND_IN_BUBBLE_SCALE = 1.4f;
	constexpr float SECOND_STRIKE_AFTER_SECONDS = 1.1f;

	// The strikes from the third on. The hand rests before it charges for each of them.
	struct HeavyStrike {
		float restSeconds;
		// The templates of the burst and, from the fourth strike on, of the hand's print.
		const char *burst, *print;
	};

	constexpr HeavyStrike HEAVY_STRIKES[] = {
		{.restSeconds = 0.96f, .burst = "rlsz_new_3hit", .print = nullptr},
		{.restSeconds = 0.76f, .burst = "rlsz_new_45hit", .print = "rlsz_new_4xiaoshouzhang"},
		{.restSeconds = 0.9f, .burst = "rlsz_new_45hit", .print = "rlsz_new_10xiaoshouzhang"},
	};

	// How soon after this strike the next one comes.
	float SecondsToNextStrike(int strike)
	{
		return strike == 1 ? SECOND_STRIKE_AFTER_SECONDS : HEAVY_STRIKES[strike - 2].restSeconds + CHARGE_SECONDS;
	}
}

void GameEffectRuLaiShenZhang::Init(const WeaponFish &caught, int strikes, const HeldWin &win)
{
	Begin(caught.seatId, SkillId::PALM);
	round = clamp(strikes, 1, MAX_STRIKES);
	SetWin(win);
	Run(&GameEffectRuLaiShenZhang::Play, caught.fishId);
}

void GameEffectRuLaiShenZhang::OnEventRuLaiShenZhangFire(const PalmBurst &burst)
{
	constexpr float WAVE_SPEED = 284;
	if(burst.seatId != seatId())
		return;
	// After the fifth strike, the fish die from the middle outwards.
	vector<Death> deaths;
	for(int i = 0; i < burst.fishIds.Size(); ++i) {
		const int id = burst.fishIds.At(i);
		optional<Vec2> at = GameView::GetFishPosUI(id);
		deaths.push_back({.atSeconds = round == MAX_STRIKES && at ? at->Length() / WAVE_SPEED : 0,
			.fishId = id,
			.coins = burst.coins.At(i)});
	}
	ranges::stable_sort(deaths, {}, &Death::atSeconds);
	Run(&GameEffectRuLaiShenZhang::CatchFishes, deaths, burst.weaponId);
}

Routine GameEffectRuLaiShenZhang::Play(int palmFishId)
{
	co_await AwaitTurn(palmFishId);
	EnterStageOrBubble();
	TakeOverFish(palmFishId);
	co_await Until([this] { return !caughtFish || IsInBubble() || TableStage::IsMiddleEmpty(); });

	// Without the fish there is no show, only the win.
	if(!caughtFish) {
		ReleaseGain();
		Destroy(node);
		co_return;
	}

	if(!IsInBubble())
		ShowEntry::TakeMiddle(caughtFish->node);
	InitTitlePanel();
	// Each lies below the one before.
	chests = IsInBubble() ? nullptr : Load("palm_chests");
	if(chests)
		chests->SetSiblingIndex(1);
	if(Ref<Node> light = LoadPart("palm_rises", GROWTH_SECONDS)) {
		light->SetSiblingIndex(1);
		light->localPos = IsInBubble() ? BUBBLE_PLACE : OVER_SUM;
	}
	night = IsInBubble() ? nullptr : Darken("palm_land");
	if(night) {
		night->SetSiblingIndex(1);
		night->Add<TableBlackout>();
	}

	// A bubble comes with its palm, as nothing can be seen outside of it.
	if(IsInBubble()) {
		FitToStage(caughtFish->node);
		caughtFish->node->localPos = BUBBLE_PLACE;
		caughtFish->node->localScale = {BUBBLE_SCALE, BUBBLE_SCALE, 1};
	}
	else {
		// It grows until the hand comes, which is larger still.
		constexpr float RISEN_SCALE = 1.15f;
		RunAction(caughtFish->node, Sequence({ScaleTo(0.1f, 150), ScaleBy(GROWTH_SECONDS - 0.1f, RISEN_SCALE)->Ease(EaseType::SineIn)}));
		RunAction(caughtFish->node, Sequence({MoveTo(2, OVER_SUM)->Ease(EaseType::CubicOut), StrikeChest(-1), StrikeChest(1)}));
		BringSumForward();
	}
	if(auto *palm = dynamic_cast<FishView1409 *>(caughtFish->view.Get()); palm && palm->saoguang)
		palm->saoguang->SetActive(true);

	PlaySound("boss_1409_attack_normal");
	Run(&GameEffectRuLaiShenZhang::PlayStrikes);
}

// The fish draws back, and comes down on the chest at that side: -1 for left, 1 for right.
Obj<GAction> GameEffectRuLaiShenZhang::StrikeChest(float side)
{
	constexpr float LIFT_SECONDS = 0.4f, FALL_SECONDS = 0.1f, HOLD_SECONDS = 0.3f, BACK_SECONDS = 0.4f;
	constexpr Vec2 LIFTED{90, 120}, STRUCK{222, 62};
	const Vec2 sides{side, 1};
	return Sequence({
		Spawn({MoveTo(LIFT_SECONDS, OVER_SUM + LIFTED * sides), RotateTo(LIFT_SECONDS, side * 16)}),
		Spawn({MoveTo(FALL_SECONDS, OVER_SUM + STRUCK * sides), RotateTo(FALL_SECONDS, side * -12)}),
		CallFunc(this,
			[=, this] {
				MoveChests(side < 0 ? "knock_left" : "knock_right");
				Shake({.seconds = 0.4f, .strength = 0.08f});
			}),
		DelayTime(HOLD_SECONDS),
		Spawn({MoveTo(BACK_SECONDS, OVER_SUM), RotateTo(BACK_SECONDS, 0)}),
	});
}

Routine GameEffectRuLaiShenZhang::PlayStrikes()
{
	constexpr float FALL_SECONDS = 0.3f;
	constexpr float BURST_SECONDS = 0.1f;
	co_await Seconds(GROWTH_SECONDS);
	const bool isShort = round == 2;
	MoveChests("open");
	// There are no chests in a bubble.
	PlayStrike({"rlsz_new_12"}, IsInBubble() ? "345buxiaoshi" : isShort ? "12buxiaoshi" : "12xiaoshi");
	co_await Seconds(FALL_SECONDS);
	GameEffectFakeCoin::PlayFishPos(seatId(), {.radius = isShort ? 8.f : 5.f, .interval = 2.5f});
	Run(&GameEffectRuLaiShenZhang::CountStrike, 1);
	co_await Seconds(SECOND_STRIKE_AFTER_SECONDS);
	Run(&GameEffectRuLaiShenZhang::CountStrike, 2);

	if(!isShort) {
		GameEffectFakeCoin::PlayFishPos(seatId(), {.radius = 8, .interval = 2.5f});
		co_await PlayHeavyStrikes();
		co_await Seconds(BURST_SECONDS);
	}

	ReportBurst();
	Run(&GameEffectRuLaiShenZhang::Celebrate);
}

// Plays the heavy strikes. All but the last one shake coins out of the fish.
Routine GameEffectRuLaiShenZhang::PlayHeavyStrikes()
{
	const int count = max(round - 2, 1);
	for(int i = 0; i < count; ++i) {
		const HeavyStrike &strike = HEAVY_STRIKES[i];
		co_await Seconds(strike.restSeconds);
		Charge();
		co_await Seconds(CHARGE_SECONDS);

		MoveChests("leap");
		vector<const char *> marks{strike.burst};
		if(strike.print)
			marks.push_back(strike.print);
		if(i + 1 == count)
			PlayStrike(marks, "345xiaoshi");
		else {
			PlayStrike(marks, "345buxiaoshi");
			GameEffectFakeCoin::PlayFishPos(seatId(), {.radius = 10, .interval = 2});
		}
		Run(&GameEffectRuLaiShenZhang::CountStrike, i + 3);
	}
}

Routine GameEffectRuLaiShenZhang::Celebrate()
{
	constexpr float FADE_SECONDS = 3;
	constexpr float CHEER_AFTER_SECONDS = 1.5f;
	constexpr float CHEER_SECONDS = 9;
	constexpr float REST_SECONDS = 0.5f;
	if(hand)
		Destroy(hand, FADE_SECONDS);
	co_await Seconds(CHEER_AFTER_SECONDS);
	Ref<Node> cheering = ShowCheering("golden-palm", 0);
	if(cheering && night) {
		OpenStage();
		HideLights(cheering);
	}
	if(chests)
		chests->ToLast();
	BringSumForward();
	co_await Seconds(CHEER_SECONDS);

	LeaveStage();
	co_await Seconds(REST_SECONDS);
	EndEffect();
}

// Counts up by an equal share for each strike, a moment after it. The player gets the gain when all of it has been counted.
Routine GameEffectRuLaiShenZhang::CountStrike(int strike)
{
	constexpr float AFTER_STRIKE_SECONDS = 0.4f;
	constexpr float PULSE_SECONDS = 0.5f;
	constexpr float LAST_COUNT_SECONDS = 3, LAST_PULSE_SECONDS = 1.5f, REST_SECONDS = 0.5f;
	// A single round has three strikes, and counts all with the first.
	if(strike > round)
		co_return;

	co_await Seconds(AFTER_STRIKE_SECONDS);
	const bool isLast = strike == round;
	const float pulseSeconds = isLast ? LAST_PULSE_SECONDS : PULSE_SECONDS;
	const float countSeconds = isLast ? LAST_COUNT_SECONDS : SecondsToNextStrike(strike) - pulseSeconds;
	for(Ref<Node> part : {titlePanel, gainTextMask}) {
		if(part)
			part->SetActive(true);
	}
	if(gainText)
		gainText->Roll(isLast ? gain : gain / round * strike, countSeconds);
	co_await Seconds(countSeconds);
	if(gainText)
		gainText->Pulse(pulseSeconds);
	if(!isLast)
		co_return;

	co_await Seconds(pulseSeconds + REST_SECONDS);
	for(Ref<Node> *part : {&night, &chests}) {
		if(*part)
			FadeAndRemove(exchange(*part, nullptr), {.seconds = 0.5f});
	}
	if(IsOwn())
		BigWin(exchange(titlePanel, nullptr));
	else
		SendPanelToSeat();
}

Routine GameEffectRuLaiShenZhang::CatchFishes(vector<Death> deaths, int weaponId)
{
	const AreaCatch blast{.seatId = seatId(), .weaponId = weaponId, .delay = 1.6f, .bossId = fishId()};
	float seconds = 0;
	for(const Death &death : deaths) {
		if(death.atSeconds > seconds)
			co_await Seconds(death.atSeconds - seconds);
		seconds = death.atSeconds;
		blast.Catch(death.fishId, death.coins);
	}
}

Ref<Node> GameEffectRuLaiShenZhang::LoadPart(const Text &name, optional<float> seconds)
{
	Ref<Node> part = Load(name, {}, seconds);
	if(part && IsInBubble())
		FitToStage(part);
	return part;
}

void GameEffectRuLaiShenZhang::InitTitlePanel()
{
	titlePanel = LoadPanel("panel_" + to_string(fishResId()), ReservePanelPlace());
	if(!titlePanel)
		return;
	// The title stands behind the hand and in front of the light.
	titlePanel->SetSiblingIndex(1);
	gainText = titlePanel->FindFirst<CountUpLabel>(WITH_HIDDEN);
	gainTextMask = titlePanel->Find("mask");
	// On a small plate only the sum can be read: it comes with the sum.
	if(IsInBubble()) {
		titlePanel->Find("name")->SetActive(false);
		titlePanel->SetActive(false);
	}
}

void GameEffectRuLaiShenZhang::MoveChests(const char *state)
{
	if(chests)
		chests->Get<Animator>()->Play(state);
}

void GameEffectRuLaiShenZhang::PlayStrike(const vector<const char *> &marks, const char *state)
{
	if(!hand) {
		hand = LoadPart("rlsz_new_moxingdh");
		if(!IsInBubble())
			ShowEntry::TakeMiddle(hand);
		else if(hand) {
			hand->localPos = HAND_IN_BUBBLE;
			hand->localScale = {HAND_IN_BUBBLE_SCALE, HAND_IN_BUBBLE_SCALE, 1};
		}
		if(caughtFish)
			Destroy(caughtFish->node);
	}

	for(const char *mark : marks)
		LoadPart(mark, 4);
	if(hand) {
		hand->ToLast();
		if(Ref<Animator> moves = hand->FindFirst<Animator>())
			moves->Play(state);
	}

	BringSumForward();
	ShakeStrongly();
}

// Keeps the panel readable in front of hand and light.
void GameEffectRuLaiShenZhang::BringSumForward()
{
	if(titlePanel)
		titlePanel->ToLast();
}

void GameEffectRuLaiShenZhang::Charge()
{
	LoadPart("rlsz_new_xuli", 2);
	if(hand) {
		// In front of the light that gathers.
		hand->ToLast();
		if(Ref<Animator> moves = hand->FindFirst<Animator>())
			moves->Play("rlsz_xuli");
	}
	BringSumForward();
	PlaySound("boss_1409_attack_sp");
}

void GameEffectRuLaiShenZhang::ReportBurst()
{
	if(ReportsHits())
		NetSender::RuLaiShenZhangFire(FishesIn({.radius = 10, .interval = 1}), seatId());
}

void GameEffectRuLaiShenZhang::EndEffect()
{
	ReleaseGain();
	if(IsOwn())
		Raise(BossShowOver{.fishId = fishId(), .fishResId = fishResId()});
	Destroy(node);
}

void GameEffectRuLaiShenZhang::SendPanelToSeat()
{
	constexpr float HEIGHT_OVER_SEAT = 180;
	if(!titlePanel)
		return;
	const Vec2 target = IsInBubble()
		? ReservePanelPlace()
		: WinPanelPlaces::ReserveOverSeat(node, PanelSize(), RelativeSeat(), HEIGHT_OVER_SEAT);
	RunAction(titlePanel, MoveTo(2, target)->Ease(EaseType::CubicOut));
}

REFLECT(GameEffectRuLaiShenZhang, WeaponShow) { HEARS(PalmBurst, OnEventRuLaiShenZhangFire); }
}
